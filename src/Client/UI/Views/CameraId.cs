using Engine;

namespace UIManagement;

/// <summary>The name by which layers find their camera.</summary>
public class CameraId : Component
{
    public string id;
}
