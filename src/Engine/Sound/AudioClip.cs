/*
 * Turns the bytes of a sound file into a clip that voices can read as interleaved float samples.
 * Read picks the decoder by the file's first four bytes, and what isn't Ogg goes to SDL as WAV. A
 * clip never changes once built; the playing position lives in the SampleReader that Open creates,
 * so several voices can play one clip at once.
 */
using System;
using System.IO;
using NVorbis;
using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>A sound. Short ones are kept as samples; long ones, such as music, are read while they play.</summary>
public sealed class AudioClip
{
    /// <summary>
    /// Asked for Vorbis only; a WAV is unpacked whatever its length. 15 seconds of stereo at 44100
    /// Hz take about 5.3 MB as floats.
    /// </summary>
    private const double ShortSeconds = 15;

    /// <summary>
    /// Just one of these two is set, and SampleReader chooses its way of reading by whether vorbis
    /// is null.
    /// </summary>
    private readonly float[]? samples;
    private readonly byte[]? vorbis;

    private AudioClip(string name, int channels, int rate, double seconds, float[]? samples, byte[]? vorbis)
    {
        (Name, Channels, Rate, Seconds) = (name, channels, rate, seconds);
        (this.samples, this.vorbis) = (samples, vorbis);
    }

    public string Name { get; }

    public double Seconds { get; }

    internal int Channels { get; }

    /// <summary>Samples of one channel in a second.</summary>
    internal int Rate { get; }

    /// <summary>Reads an Ogg Vorbis or a WAV file. Any thread may call it.</summary>
    public static AudioClip Read(string name, byte[] file) =>
        file.AsSpan().StartsWith("OggS"u8) ? ReadVorbis(name, file) : ReadWave(name, file);

    private static AudioClip ReadVorbis(string name, byte[] file)
    {
        using var reader = new VorbisReader(new MemoryStream(file), true);
        double seconds = reader.TotalTime.TotalSeconds;
        if (seconds > ShortSeconds)
        {
            return new(name, reader.Channels, reader.SampleRate, seconds, null, file);
        }
        // TotalSamples counts one channel, so a second of stereo at 44100 Hz needs 88200 floats.
        var samples = new float[reader.TotalSamples * reader.Channels];
        int filled = 0, read;
        // A call may give less than asked for, so the next one writes behind what is filled, until
        // 0 comes.
        while ((read = reader.ReadSamples(samples.AsSpan(filled))) > 0)
        {
            filled += read;
        }
        return new(name, reader.Channels, reader.SampleRate, seconds, samples, null);
    }

    private static unsafe AudioClip ReadWave(string name, byte[] file)
    {
        SDL_AudioSpec spec;
        // Null from the start, so the finally block can free both even if loading fails halfway.
        byte* found = null, plain = null;
        uint foundLength;
        int length;
        try
        {
            fixed (byte* data = file)
            {
                if (!SDL_LoadWAV_IO(SDL_IOFromConstMem((IntPtr)data, (nuint)file.Length), true, &spec, &found, &foundLength))
                {
                    throw new InvalidDataException($"\"{name}\" is no sound: {SDL_GetError()}");
                }
            }
            // Only the sample format changes, so the channels and rate in spec still hold for the
            // converted data.
            var wanted = spec with { format = SDL_AUDIO_F32 };
            if (!SDL_ConvertAudioSamples(&spec, found, (int)foundLength, &wanted, &plain, &length))
            {
                throw new InvalidDataException($"\"{name}\" can't be read: {SDL_GetError()}");
            }
            // The length is in bytes. The copy must be made before the finally block frees SDL's
            // memory.
            var samples = new Span<float>(plain, length / sizeof(float)).ToArray();
            return new(name, spec.channels, spec.freq, (double)samples.Length / spec.channels / spec.freq, samples, null);
        }
        finally
        {
            SDL_free(found);
            SDL_free(plain);
        }
    }

    internal SampleReader Open() => new(samples, vorbis);

    public override string ToString() => Name;

    /// <summary>The samples of a clip from the beginning on.</summary>
    internal sealed class SampleReader(float[]? samples, byte[]? vorbis) : IDisposable
    {
        private readonly VorbisReader? reader = vorbis is null ? null : new(new MemoryStream(vorbis), true);
        private int at;

        /// <summary>Fills a part of the buffer; none of it at the end.</summary>
        public int Read(Span<float> buffer)
        {
            if (reader is not null)
            {
                return reader.ReadSamples(buffer);
            }
            // With 10 samples, at 8 and a buffer of 4, this gives 2 and then 0, which Fill takes
            // for the end.
            int count = Math.Min(buffer.Length, samples!.Length - at);
            samples.AsSpan(at, count).CopyTo(buffer);
            at += count;
            return count;
        }

        public void Restart()
        {
            at = 0;
            reader?.SeekTo(0);
        }

        public void Dispose() => reader?.Dispose();
    }
}
