namespace Engine;

/// <summary>Cuts off what lies below it and outside its rectangle, for the eye and for the pointer.</summary>
public class RectMask : Component;
