/*
 * Preloads the sound group, and only then initializes the audio manager and starts ScreenSounds.
 */
using System.Threading.Tasks;
using Core;

namespace Mobu;

public class InitAudioJob : AsyncJob
{
    protected override async Task ExecuteAsync()
    {
        await Locators.AssetDB.PreloadGroup(AudioManager.SoundGroup);
        AudioManager.instance.Initialize(null);
        ScreenSounds.Listen();
    }
}
