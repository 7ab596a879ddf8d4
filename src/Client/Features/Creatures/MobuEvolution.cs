using System;
using UIManagement;

namespace Mobu.Evolution;

/// <summary>Where a creature grows to its next stage.</summary>
public partial class MobuEvolution : BaseUIView
{
    public sealed record ViewData(string packedId, bool isStarter, Action callback);
}
