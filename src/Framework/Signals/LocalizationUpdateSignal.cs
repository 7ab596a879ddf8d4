namespace Core;

/// <summary>The texts were loaded, or the language changed.</summary>
public class LocalizationUpdateSignal;
