using System;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>Shows how many parts of a creature are changed, and warns when they are too many.</summary>
public partial class MetamorphPetalView : Component
{
    public Button Button;
    public Component Tooltip;

    /// <param name="size">How many may be changed.</param>
    public void Setup(int size, int current) => throw new NotImplementedException();
}

/// <summary>All that metamorphosis can do with one creature.</summary>
public partial class MetamorphDetailView : BaseUIView
{
    public class ViewData
    {
        public MobuData mobuData;
    }
}
