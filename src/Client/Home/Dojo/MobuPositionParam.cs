namespace Mobu;

/// <param name="mobuId">The creature's packed id; "all" where several can be meant.</param>
/// <param name="position">The number of a place in the dojo.</param>
public class MobuPositionParam(string mobuId, int position)
{
    public string mobuId = mobuId;
    public int position = position;
}
