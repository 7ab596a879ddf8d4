using System;
using System.Diagnostics;
using System.IO;
using System.Linq;
using System.Text;

namespace Mobu.Pack.Sounds;

/// <summary>Two tracks that tones are laid on. In a loop, what rings on past the end is heard at the beginning.</summary>
public sealed class Recording(double seconds, bool loops)
{
    public const int Rate = 44100;

    private float[] left = new float[(int)(seconds * Rate)];
    private float[] right = new float[(int)(seconds * Rate)];

    /// <param name="pan">From -1, left, to 1, right.</param>
    public void Add(double at, float[] tone, double loudness, double pan = 0)
    {
        var start = (int)(at * Rate);
        var angle = (pan + 1) * Math.PI / 4;
        var (toLeft, toRight) = ((float)(loudness * Math.Cos(angle)), (float)(loudness * Math.Sin(angle)));
        for (var i = 0; i < tone.Length; i++)
        {
            var place = start + i;
            if (place >= left.Length && !loops)
            {
                break;
            }
            place = (place % left.Length + left.Length) % left.Length;
            left[place] += tone[i] * toLeft;
            right[place] += tone[i] * toRight;
        }
    }

    /// <summary>Puts the sound into a room.</summary>
    /// <param name="wet">How much of the room is heard.</param>
    public void AddRoom(double wet, double seconds)
    {
        var room = new Room(seconds);
        if (loops)
        {
            // The first round fills the room, so that the loop begins as it ends.
            room.Play(left, right);
        }
        var (echoLeft, echoRight) = room.Play(left, right);
        left = left.Zip(echoLeft, (dry, echo) => dry + (float)wet * echo).ToArray();
        right = right.Zip(echoRight, (dry, echo) => dry + (float)wet * echo).ToArray();
    }

    /// <summary>Writes an Ogg Vorbis file, as loud as told at its loudest place.</summary>
    public void Save(string path, double peak, int quality)
    {
        var wave = ToWave(peak / left.Concat(right).Max(Math.Abs));
        var info = new ProcessStartInfo("oggenc", ["--quiet", "--serial", "1", "--quality", quality.ToString(), "--output", path, "-"]) { RedirectStandardInput = true };
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        using var encoder = Process.Start(info)!;
        using (var input = encoder.StandardInput.BaseStream)
        {
            input.Write(wave);
        }
        encoder.WaitForExit();
        if (encoder.ExitCode != 0)
        {
            throw new IOException($"oggenc could not write \"{path}\"");
        }
    }

    public byte[] ToWave(double loudness = 1)
    {
        var file = new MemoryStream();
        var writer = new BinaryWriter(file, Encoding.ASCII);
        var length = left.Length * 4;
        writer.Write("RIFF"u8);
        writer.Write(36 + length);
        writer.Write("WAVEfmt "u8);
        writer.Write(16);
        writer.Write((short)1);
        writer.Write((short)2);
        writer.Write(Rate);
        writer.Write(Rate * 4);
        writer.Write((short)4);
        writer.Write((short)16);
        writer.Write("data"u8);
        writer.Write(length);
        for (var i = 0; i < left.Length; i++)
        {
            writer.Write((short)Math.Round(left[i] * loudness * short.MaxValue));
            writer.Write((short)Math.Round(right[i] * loudness * short.MaxValue));
        }
        return file.ToArray();
    }
}
