using System;
using System.Numerics;
using Engine;

namespace Mobu;

/// <summary>Sets a text along the top of a circle; further lines lie on smaller circles.</summary>
public class ScrivoOnACircle : ScrivoOnACurve
{
    public float m_radius = 10;

    /// <summary>The part of the circle that the text covers, in degrees.</summary>
    public float m_arcDegrees = 90;

    /// <summary>Where the middle of the text stands; -90 is the top.</summary>
    public float m_angularOffset = -90;

    /// <summary>Keeps short texts together.</summary>
    public int m_maxDegreesPerLetter = 360;

    private (float, float, float, int) _old = (float.MaxValue, float.MaxValue, float.MaxValue, int.MaxValue);

    protected override bool ParametersHaveChanged()
    {
        var now = (m_radius, m_arcDegrees, m_angularOffset, m_maxDegreesPerLetter);
        var hasChanged = now != _old;
        _old = now;
        return hasChanged;
    }

    protected override Matrix4x4 ComputeTransformationMatrix(Vector3 point, float along, Label text, int index)
    {
        var lettersOfLine = text.Characters.Length / text.LineCount;
        var arc = Math.Min(m_arcDegrees, lettersOfLine * m_maxDegreesPerLetter);
        var angle = float.DegreesToRadians(m_angularOffset + (along - .5f) * arc);
        var radius = m_radius - text.Characters[index].Line * text.FirstLineTop;
        var move = Matrix4x4.CreateRotationZ(-angle - MathF.PI / 2);
        move.Translation = new(radius * MathF.Cos(angle), -radius * MathF.Sin(angle), 0);
        return move;
    }
}
