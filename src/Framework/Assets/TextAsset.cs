using System.Text;

namespace Mobu;

/// <summary>A text with its name.</summary>
public sealed record TextAsset(string name, byte[] bytes)
{
    public string text => Encoding.UTF8.GetString(bytes).TrimStart('\uFEFF');
}
