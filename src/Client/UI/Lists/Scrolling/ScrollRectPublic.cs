using Engine;

namespace Mobu;

/// <summary>A scrolled view by the name that templates know.</summary>
public class ScrollRectPublic : ScrollRect;
