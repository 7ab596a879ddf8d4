using Plenk.Codec;

namespace Tovren.State;

public sealed partial class Replay
{
    /// <summary>Unlike other records this one tells its listeners about its fields when it is decoded.</summary>
    public override void Fill(ByteReader reader, bool shouldNotify) => base.Fill(reader, shouldNotify: true);
}
