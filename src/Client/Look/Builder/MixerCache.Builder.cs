using Brelvane.MobuMixer.Vessa;

namespace MobuMixerHelper;

public static partial class MixerCache
{
    /// <summary>Both are set at start-up, once creatures can be built.</summary>
    public static Mobu2dBuilder mobu2dBuilderV3;
    public static MobuMixerMaterials mobuMixerMaterials;

    /// <summary>Takes over what the mixer has loaded.</summary>
    public static void UseMixer()
    {
        mobu2dBuilderV3 = Mixer.Builder;
        mobuMixerMaterials = mobu2dBuilderV3?.mobuMixerMaterials;
    }
}
