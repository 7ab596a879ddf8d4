/*
 * Plays one looping piece of music through the AudioPlayer on its own object, and short sounds
 * through a pool of SFXPlayer objects that grows when all are busy. A sound name passes through
 * NextTake, becomes a clip from memory or from a load, and ends at a player whose object is
 * switched off. Until Initialize has run, the clip table is empty and clicks make no sound.
 * Volumes come from UserSettings: at the start, with each new sound, and when a setting changes.
 */
using System;
using System.Collections.Generic;
using System.IO;
using Engine;
using MobuCore.Singleton;

namespace Mobu;

/// <summary>Plays the music and as many sounds as are wanted at once, as loud as the player likes them.</summary>
[VessaSingleton(VessaSingletonAttribute.Type.CreateOnNewScenode, false, destroyAtScenes: SceneNames.Splash)]
public sealed class AudioManager : VessaSingleton<AudioManager>
{
    public const string SoundGroup = "sfx";
    private const string ClickSound = "click";
    private const double FadeSeconds = 1;

    private readonly List<SFXPlayer> _sfxPlayerPools = [];
    /// <summary>
    /// Holds two kinds of key: sounds of the group by bare file name ("sfx/click" becomes "click"),
    /// and music by the whole name it was asked for with. A sound that PlaySfxSound has to load is
    /// not added.
    /// </summary>
    private readonly Dictionary<string, AudioClip> _audioClips = [];
    /// <summary>
    /// The zero-based take chosen last, by the name without its suffix: 0 is the bare name, 1 is
    /// "-2".
    /// </summary>
    private readonly Dictionary<string, int> _lastTakes = [];
    private AudioPlayer _bgmPlayer;
    /// <summary>
    /// Set before PlayMusic waits for a load and compared afterwards, so that only the latest
    /// request starts.
    /// </summary>
    private string _wantedMusic;
    private bool _initialized;

    /// <summary>The address of the music that was started last.</summary>
    public string currentBGMName { get; private set; } = "";

    /// <summary>Makes the loaded sounds known by their names. Music is refused before this.</summary>
    public void Initialize(Action onComplete)
    {
        // A second pass would subscribe OnClicking again and double each click, so later calls
        // only report completion.
        if (!_initialized)
        {
            _initialized = true;
            PointerHandlers.Clicking += OnClicking;
            foreach (var address in Locators.AssetDB.GetAddresses(SoundGroup) ?? [])
            {
                if (Locators.AssetDB.IsLoaded(address))
                {
                    _audioClips[Path.GetFileNameWithoutExtension(address)] = Locators.AssetDB.Get<AudioClip>(address);
                }
            }
        }
        onComplete?.Invoke();
    }

    /// <param name="force">Starts it again when it plays already.</param>
    public async void PlayMusic(string soundName, bool force = false)
    {
        if (!_initialized)
        {
            return;
        }
        _wantedMusic = soundName;
        if (!_audioClips.TryGetValue(soundName, out var clip))
        {
            clip = await Locators.AssetDB.GetAsync<AudioClip>(soundName);
            // The manager may be destroyed during the wait. When there is no clip, the present
            // music simply goes on.
            if (clip == null || this.IsMissing())
            {
                return;
            }
            // Kept even when the request is outdated, so that asking for it again needs no load.
            _audioClips[soundName] = clip;
            if (_wantedMusic != soundName)
            {
                // Another one was asked for while this one was read.
                return;
            }
        }
        if (force || !_bgmPlayer.IsPlaying || _bgmPlayer.Clip != clip)
        {
            currentBGMName = soundName;
            PlayMusic(clip);
        }
    }

    public void PlayMusic(AudioClip clip)
    {
        if (clip == null)
        {
            Log.Warning("Music clip is null");
            _bgmPlayer.Stop();
            return;
        }
        _bgmPlayer.Clip = clip;
        _bgmPlayer.Loop = true;
        _bgmPlayer.Play();
    }

    public void PauseMusic() => _bgmPlayer.Pause();

    /// <summary>Goes on after a pause, else starts from the beginning.</summary>
    public void UnPauseMusic()
    {
        if (_bgmPlayer.IsPaused)
        {
            _bgmPlayer.Resume();
        }
        else if (_bgmPlayer.Clip != null)
        {
            PlayMusic(_bgmPlayer.Clip);
        }
    }

    /// <summary>Both are parts of the volume that the player has set.</summary>
    public void FadeMusic(float from, float to)
    {
        // Two running fades would both write the volume. The tween below is owned by Transform,
        // which is how this call finds it.
        Tweens.Kill(Transform);
        var part = from;
        // The setting is read anew at each step, so a change during the fade counts. With a
        // setting of 0.5, a fade from 1 to 0 runs from 0.5 to 0.
        Tweens.To(() => part, value => SetMusicVolume((part = value) * UserSettings.MusicVolume), to, FadeSeconds).From(from).SetOwner(Transform);
    }

    public void SetMusicVolume(float volume) => _bgmPlayer.Volume = volume;

    public void SetSfxVolume(float volume)
    {
        foreach (var player in _sfxPlayerPools)
        {
            // Idle players are passed over because PlaySfx hands them the current volume when they
            // start.
            if (player.Owner.Active)
            {
                player.UpdateVolume(volume);
            }
        }
    }

    /// <param name="onPlay">Called when it was started, also when there is no such sound.</param>
    public void PlaySfxSound(string soundName, Action onPlay = null)
    {
        soundName = NextTake(SoundGroup, soundName);
        if (_audioClips.TryGetValue(soundName, out var known))
        {
            Play(known);
        }
        else
        {
            MasterAssetDB.LoadAsync<AudioClip>($"{SoundGroup}/{soundName}", (_, clip) => Play(clip));
        }

        // Also runs after a load, when the manager may be gone: then nothing sounds, but onPlay is
        // still called for whoever waits on it.
        void Play(AudioClip clip)
        {
            if (!this.IsMissing())
            {
                PlaySfx(clip);
            }
            onPlay?.Invoke();
        }
    }

    /// <summary>What is heard often has several takes, "click" and "click-2", and never sounds the same twice in a row.</summary>
    public string NextTake(string group, string soundName)
    {
        var takes = 1;
        // Counting ends at the first gap: with "-2" and "-4" but no "-3", there are two takes.
        while (Locators.AssetDB?.Exist($"{group}/{soundName}-{takes + 1}") == true)
        {
            takes++;
        }
        if (takes > 1)
        {
            // The step is 1 to takes - 1, so the remainder can't land on the last take again. With
            // three takes and last 2, a step of 1 gives 0 and a step of 2 gives 1.
            _lastTakes[soundName] = (_lastTakes.GetValueOrDefault(soundName) + Random.Shared.Next(1, takes)) % takes;
        }
        return _lastTakes.GetValueOrDefault(soundName) is > 0 and var take ? $"{soundName}-{take + 1}" : soundName;
    }

    /// <param name="loop">How often; without end when it is negative.</param>
    public void PlaySfx(AudioClip clip, int loop = 1)
    {
        if (clip == null)
        {
            Log.Warning("Audio", "Sfx clip is null");
            return;
        }
        GetSFXPlayerPool().Play(clip, loop, UserSettings.SfxVolume);
    }

    /// <summary>
    /// Doesn't reserve the player: it counts as free until its Play switches the object on, so play
    /// on it before asking for another.
    /// </summary>
    public SFXPlayer GetSFXPlayerPool()
    {
        var player = _sfxPlayerPools.Find(player => !player.Owner.Active);
        if (player == null)
        {
            player = new SceneObject("SFXPlayer_" + _sfxPlayerPools.Count, Owner).Add<SFXPlayer>();
            _sfxPlayerPools.Add(player);
        }
        return player;
    }

    public void StopAllSfxPlayer()
    {
        foreach (var player in _sfxPlayerPools)
        {
            if (player.isPlaying)
            {
                player.Stop();
            }
        }
    }

    protected override void Created()
    {
        base.Created();
        _bgmPlayer = Owner.GetOrAdd<AudioPlayer>();
    }

    protected override void Start()
    {
        SetSfxVolume(UserSettings.SfxVolume);
        SetMusicVolume(UserSettings.MusicVolume);
        UserSettings.onChanged += OnUserSettingsChanged;
    }

    protected override void Destroyed()
    {
        base.Destroyed();
        UserSettings.onChanged -= OnUserSettingsChanged;
        // Subscribed in Initialize, not in Start; removing a handler that was never added does
        // nothing.
        PointerHandlers.Clicking -= OnClicking;
    }

    private void OnClicking(SceneObject clicked)
    {
        // An object without a Selectable clicks too; only one that is not interactable stays
        // silent.
        if (clicked.Get<Selectable>() is not { IsInteractable: false })
        {
            PlaySfxSound(ClickSound);
        }
    }

    private void OnUserSettingsChanged(string fieldName)
    {
        switch (fieldName)
        {
            case nameof(UserSettings.SfxVolume):
                SetSfxVolume(UserSettings.SfxVolume);
                break;
            case nameof(UserSettings.MusicVolume):
                SetMusicVolume(UserSettings.MusicVolume);
                break;
        }
    }
}
