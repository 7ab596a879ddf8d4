namespace Plenk.Codec;

/// <summary>A source of bytes with a read position.</summary>
public interface IReader
{
    int Remaining();
    byte Read();
    byte[] Read(int count);
    void Skip(int count);
}
