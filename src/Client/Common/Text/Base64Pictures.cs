using System;
using Engine;

namespace Mobu;

public static partial class Utils
{
    /// <summary>A picture as a service sends it, with or without "data:image/png;base64," before it. Null when it is no picture.</summary>
    public static Texture LoadFromBase64String(string base64Image) =>
        Texture.TryRead("picture", Convert.FromBase64String(base64Image[(base64Image.LastIndexOf(',') + 1)..]));
}
