using Engine;

namespace Mobu;

/// <summary>Plays one sound a number of times. It is free while its object is switched off.</summary>
public sealed class SFXPlayer : Component
{
    private AudioPlayer _audioSource;

    /// <summary>Plays that are left with the present one; negative without end, 0 until it is stopped.</summary>
    private int _loopCount = 1;

    public bool isPlaying { get; private set; }

    public void Play(AudioClip clip, int loop, float volume)
    {
        Owner.Active = true;
        _loopCount = loop;
        _audioSource.Volume = volume;
        _audioSource.Loop = loop < 0;
        _audioSource.Clip = clip;
        _audioSource.Play();
        isPlaying = true;
    }

    public void Stop()
    {
        _audioSource.Clip = null;
        _loopCount = 0;
        isPlaying = false;
        Owner.Active = false;
    }

    /// <summary>Lets it end with the present play.</summary>
    public void UnLoop()
    {
        if (_loopCount is < 0 or > 1)
        {
            _audioSource.Loop = false;
            _loopCount = 1;
        }
    }

    public void UpdateVolume(float volume) => _audioSource.Volume = volume;

    protected override void Created() => _audioSource = Owner.GetOrAdd<AudioPlayer>();

    protected override void Update()
    {
        if (!isPlaying || _loopCount <= 0 || _audioSource.IsPlaying)
        {
            return;
        }
        if (_loopCount == 1)
        {
            Stop();
        }
        else
        {
            _loopCount--;
            _audioSource.Play();
        }
    }
}
