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

    private AudioDevice(SDL_AudioDeviceID device) => this.device = device;

    /// <summary>Null on a machine without sound.</summary>
    public static AudioDevice? Open()
    {
        if (SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO) && SDL_OpenAudioDevice(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, null) is var device and not 0)
            return new(device);
        EngineLog.Info($"There is no sound: {SDL_GetError()}");
        return null;
    }

    public IVoice NewVoice(AudioClip clip) => new Voice(this, clip);

    public void Dispose()
    {
        foreach (var voice in new List<Voice>(voices))
            voice.Dispose();
        SDL_CloseAudioDevice(device);
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }

    private sealed class Voice : IVoice
    {
        private static readonly float[] Buffer = new float[16384];

        private readonly AudioDevice owner;
        private readonly AudioClip.SampleReader reader;
        private readonly int reserve;
        private SDL_AudioStream* stream;
        private bool isAtEnd;

        public Voice(AudioDevice owner, AudioClip clip)
        {
            this.owner = owner;
            reader = clip.Open();
            // Music goes on while a scene loads; a short sound must be able to end its loop soon.
            reserve = (int)(clip.Rate * clip.Channels * sizeof(float) * (clip.Seconds > 5 ? 2 : .2));
            var spec = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = clip.Channels, freq = clip.Rate };
            stream = SDL_CreateAudioStream(&spec, null);
            owner.voices.Add(this);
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
                if (value)
                    SDL_UnbindAudioStream(stream);
                else
                    SDL_BindAudioStream(owner.device, stream);
            }
        }

        public bool Continue(bool loop)
        {
            Fill(loop);
            return !isAtEnd || SDL_GetAudioStreamAvailable(stream) > 0;
        }

        private void Fill(bool loop)
        {
            while (!isAtEnd && SDL_GetAudioStreamQueued(stream) < reserve)
            {
                int count = reader.Read(Buffer);
                fixed (float* data = Buffer)
                    SDL_PutAudioStreamData(stream, (IntPtr)data, count * sizeof(float));
                if (count > 0)
                    continue;
                isAtEnd = !loop;
                if (loop)
                    reader.Restart();
                else
                    SDL_FlushAudioStream(stream);
            }
        }

        public void Dispose()
        {
            if (stream == null)
                return;
            SDL_DestroyAudioStream(stream);
            stream = null;
            reader.Dispose();
            owner.voices.Remove(this);
        }
    }
}
