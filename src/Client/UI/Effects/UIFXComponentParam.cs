namespace Mobu;

/// <summary>An effect and the number by which it is known.</summary>
public record UIFXComponentParam(int id, CommonUIEffect uiEffect);
