using System;
using System.Globalization;

namespace Mobu.Preview;

internal sealed record Options(string Path, string File, int Width, int Height, double Seconds, bool Sheet, int Seed)
{
    public static Options? Parse(string[] args)
    {
        string? path = null, file = null;
        int width = 1280, height = 720;
        double seconds = .5;
        bool sheet = false;
        int seed = 1;
        for (int i = 0; i < args.Length; i++)
        {
            switch (args[i])
            {
                case "--size" when i + 1 < args.Length:
                    string[] size = args[++i].Split('x');
                    (width, height) = (int.Parse(size[0], CultureInfo.InvariantCulture), int.Parse(size[1], CultureInfo.InvariantCulture));
                    break;
                case "--time" when i + 1 < args.Length:
                    seconds = double.Parse(args[++i], CultureInfo.InvariantCulture);
                    break;
                case "--seed" when i + 1 < args.Length:
                    seed = int.Parse(args[++i], CultureInfo.InvariantCulture);
                    break;
                case "--sheet":
                    sheet = true;
                    break;
                case var word when path is null:
                    path = word;
                    break;
                case var word when file is null:
                    file = word;
                    break;
                default:
                    return null;
            }
        }
        return path is null || file is null ? null : new(path, file, width, height, seconds, sheet, seed);
    }
}
