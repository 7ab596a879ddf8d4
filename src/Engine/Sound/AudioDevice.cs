/*
 * Plays clips through SDL's default output. A Voice pulls samples from its reader into its own SDL
 * stream, which is bound to the device; Continue must be called again and again to refill it and
 * to learn when the sound is over. Voices enter themselves in the device's set and leave it in
 * Dispose. One stopped while it still sounds hands its next moments to LetFade, whose streams play
 * on in endings without a voice.
 */
using System;
using System.Collections.Generic;
using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>The one device that all sounds are mixed on.</summary>
internal sealed unsafe class AudioDevice : IDisposable
{
    private readonly SDL_AudioDeviceID device;
    private readonly HashSet<Voice> voices = [];

    /// <summary>The last moments of sounds that were stopped.</summary>
    private readonly List<IntPtr> endings = [];

    private AudioDevice(SDL_AudioDeviceID device) => this.device = device;

    /// <summary>Null on a machine without sound.</summary>
    public static AudioDevice? Open()
    {
        // SDL gives the device id 0 on failure, so that counts as no sound too.
        if (SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO) && SDL_OpenAudioDevice(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, null) is var device and not 0)
        {
            return new(device);
        }
        EngineLog.Info($"There is no sound: {SDL_GetError()}");
        return null;
    }

    public IVoice NewVoice(AudioClip clip) => new Voice(this, clip);

    public void Dispose()
    {
        // A voice takes itself out of the set, so the loop runs over a copy. Voices go first
        // because their fades may still add to endings, which are destroyed next, before the
        // device closes.
        foreach (var voice in new List<Voice>(voices))
        {
            voice.Dispose();
        }
        endings.ForEach(static ending => SDL_DestroyAudioStream((SDL_AudioStream*)ending));
        SDL_CloseAudioDevice(device);
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }

    /// <summary>Cut off, a sound would click, so its next moments are still heard, more and more softly.</summary>
    private void LetFade(SDL_AudioStream* stream, double seconds)
    {
        // Endings that have played out are cleared here, when the next one is about to be made.
        endings.RemoveAll(static ending =>
        {
            bool isOver = SDL_GetAudioStreamAvailable((SDL_AudioStream*)ending) <= 0;
            if (isOver)
            {
                SDL_DestroyAudioStream((SDL_AudioStream*)ending);
            }
            return isOver;
        });
        SDL_AudioSpec spec;
        // This is the stream's output side. It is switched to float so that the samples can be
        // scaled below.
        SDL_GetAudioStreamFormat(stream, null, &spec);
        spec.format = SDL_AUDIO_F32;
        SDL_SetAudioStreamFormat(stream, null, &spec);
        // Rounded to whole frames before the channels come in: .02 seconds of stereo at 48000 Hz
        // are 960 frames, so 1920 floats.
        var rest = new float[(int)(seconds * spec.freq) * spec.channels];
        fixed (float* data = rest)
        {
            // The stream may hold less than asked for, and the fade then spans what there is. An
            // error, -1, becomes 0 in the division and ends here too.
            int count = SDL_GetAudioStreamData(stream, (IntPtr)data, rest.Length * sizeof(float)) / sizeof(float);
            if (count <= 0)
            {
                return;
            }
            for (int i = 0; i < count; i++)
            {
                // Half a cosine wave: the factor is 1 at the start, .5 in the middle and nearly 0
                // at the end.
                rest[i] *= .5f + .5f * MathF.Cos(MathF.PI * i / count);
            }
            var ending = SDL_CreateAudioStream(&spec, &spec);
            SDL_PutAudioStreamData(ending, (IntPtr)data, count * sizeof(float));
            // Tells the stream that no more will come, so it holds nothing back.
            SDL_FlushAudioStream(ending);
            SDL_BindAudioStream(device, ending);
            endings.Add((IntPtr)ending);
        }
    }

    private sealed class Voice : IVoice
    {
        private const double MusicFade = .6, SoundFade = .02, MusicAttack = .04;

        /// <summary>
        /// Shared by all voices, so only one may be in Fill at a time. Nothing in it is needed once
        /// SDL has copied it.
        /// </summary>
        private static readonly float[] Buffer = new float[16384];

        private readonly AudioDevice owner;
        private readonly AudioClip.SampleReader reader;
        /// <summary>
        /// Bytes to keep queued. Stereo at 44100 Hz makes 705600 for music (2 seconds) and about
        /// 70560 for a short sound (.2 seconds).
        /// </summary>
        private readonly int reserve;
        private readonly bool isMusic;
        private SDL_AudioStream* stream;
        /// <summary>
        /// At the end means that the reader is used up; the stream may still have samples to play.
        /// </summary>
        private bool isAtEnd, isPaused;

        /// <summary>Samples until music is as loud as it should be. It begins amid its own echo.</summary>
        private int rising;

        public Voice(AudioDevice owner, AudioClip clip)
        {
            this.owner = owner;
            reader = clip.Open();
            isMusic = clip.Seconds > 5;
            // Music goes on while a scene loads; a short sound must be able to end its loop soon.
            reserve = (int)(clip.Rate * clip.Channels * sizeof(float) * (isMusic ? 2 : .2));
            rising = isMusic ? (int)(MusicAttack * clip.Rate * clip.Channels) : 0;
            var spec = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = clip.Channels, freq = clip.Rate };
            stream = SDL_CreateAudioStream(&spec, null);
            owner.voices.Add(this);
            // An empty clip must not reach Fill's loop: when looping, it would read 0 and restart
            // forever.
            isAtEnd = clip.Seconds <= 0;
            SDL_BindAudioStream(owner.device, stream);
        }

        public float Gain
        {
            set => SDL_SetAudioStreamGain(stream, value);
        }

        public bool IsPaused
        {
            set
            {
                isPaused = value;
                if (value)
                {
                    // An unbound stream is no longer drained, so its queue waits and the sound
                    // resumes where it stopped.
                    SDL_UnbindAudioStream(stream);
                }
                else
                {
                    SDL_BindAudioStream(owner.device, stream);
                }
            }
        }

        public bool Continue(bool loop)
        {
            Fill(loop);
            return !isAtEnd || SDL_GetAudioStreamAvailable(stream) > 0;
        }

        private void Fill(bool loop)
        {
            // A short sound that doesn't loop is handed over as a whole: no slow frame tears it.
            while (!isAtEnd && (!loop && !isMusic || SDL_GetAudioStreamQueued(stream) < reserve))
            {
                int count = reader.Read(Buffer);
                // A linear rise, with all keeping the start value while rising counts down: for 4
                // samples the factors are 0, .25, .5 and .75.
                for (int i = 0, all = rising; i < count && rising > 0; i++, rising--)
                {
                    Buffer[i] *= 1 - (float)rising / all;
                }
                fixed (float* data = Buffer)
                {
                    SDL_PutAudioStreamData(stream, (IntPtr)data, count * sizeof(float));
                }
                if (count > 0)
                {
                    continue;
                }
                // Loop matters only here, when the reader runs dry, so switching it off lets the
                // present round finish.
                isAtEnd = !loop;
                if (loop)
                {
                    reader.Restart();
                }
                else
                {
                    SDL_FlushAudioStream(stream);
                }
            }
        }

        public void Dispose()
        {
            if (stream == null)
            {
                return;
            }
            // A paused or drained voice is silent already and needs no fade. Unbinding comes
            // first, so that the device doesn't take the samples LetFade is about to read.
            if (!isPaused && SDL_GetAudioStreamAvailable(stream) > 0)
            {
                SDL_UnbindAudioStream(stream);
                owner.LetFade(stream, isMusic ? MusicFade : SoundFade);
            }
            SDL_DestroyAudioStream(stream);
            stream = null;
            reader.Dispose();
            owner.voices.Remove(this);
        }
    }
}
