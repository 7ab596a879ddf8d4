using System;
using Engine;

namespace Mobu;

/// <summary>Puts all below it to sleep in the colours of the night.</summary>
public partial class UIGrayScale : Component
{
    /// <summary>0 is full colour, 1 fully asleep.</summary>
    public void SetGrayscaleForce(float amount) => throw new NotImplementedException();
}
