namespace UIManagement;

/// <summary>The background that a view wants behind it.</summary>
public class BGData
{
    public string BGName;
    public BGType Type;
    public object BGViewData;
}
