using System.Collections.Generic;
using Engine;

namespace Mobu;

/// <summary>A world for home, with the places where the team stands.</summary>
public class HomeBGPositions : Component
{
    public List<Transform> positions = [];
}
