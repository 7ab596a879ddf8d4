/*
 * Turns one or two bones towards a target bone by changing their local rotation.
 * Skeleton.UpdateWorld calls Apply for each constraint once all bones have their World, and works
 * them all out again afterwards, so that children follow and the next constraint sees the result.
 * Constraints with any other number of bones change nothing.
 */
using System;
using System.Numerics;

namespace Engine.Figures;

/// <summary>Turns bones so that their end reaches for a target.</summary>
internal static class Reach
{
    public static void Apply(Skeleton skeleton, IkConstraintData constraint)
    {
        var target = skeleton.Bones[constraint.Target.Index];
        var goal = new Vector2(target.WorldX, target.WorldY);
        if (constraint.Bones.Count == 1)
        {
            PointAt(skeleton.Bones[constraint.Bones[0].Index], goal, constraint.Mix);
        }
        else if (constraint.Bones.Count == 2)
        {
            Bend(skeleton.Bones[constraint.Bones[0].Index], skeleton.Bones[constraint.Bones[1].Index], goal, constraint);
        }
    }

    private static void PointAt(Bone bone, Vector2 goal, float mix) =>
        Turn(bone, Angle(goal - new Vector2(bone.WorldX, bone.WorldY)), mix);

    private static void Bend(Bone upper, Bone lower, Vector2 goal, IkConstraintData constraint)
    {
        var shoulder = new Vector2(upper.WorldX, upper.WorldY);
        var elbow = new Vector2(lower.WorldX, lower.WorldY);
        float first = Vector2.Distance(shoulder, elbow);
        // The length as it appears in the figure's space, stretched by the scale of the bone's x
        // axis.
        float second = lower.Data.Length * new Vector2(lower.World.M11, lower.World.M12).Length();
        float distance = Vector2.Distance(shoulder, goal);
        // Without a length or a way to the goal there is no triangle, and the cosine would divide
        // by zero.
        if (first == 0 || second == 0 || distance == 0)
        {
            return;
        }

        // The triangle of both bones and the way to the goal; out of reach it is flat.
        float cosine = (first * first + distance * distance - second * second) / (2 * first * distance);
        // With sides 3 and 5 and a goal at 4, the cosine is (9 + 16 - 25) / 24 = 0, so the upper
        // bone stands 90 degrees off the way to the goal. At 10 it would be 1.4; the clamp makes
        // that 1, the arm is straight, and Acos gives no NaN.
        float inner = MathF.Acos(Math.Clamp(cosine, -1, 1)) * (180 / MathF.PI) * constraint.BendDirection;
        float toGoal = Angle(goal - shoulder);
        float own = upper.WorldRotation, toElbow = Angle(elbow - shoulder);
        // The elbow need not lie on the upper bone's x axis, so the difference between the two
        // angles is added.
        Turn(upper, toGoal - inner + own - toElbow, constraint.Mix);

        // The turn changed only the Pose. Both World matrices are renewed, parent first, because
        // the lower bone must aim from where the elbow is now.
        upper.UpdateWorld(RootOf(upper));
        lower.UpdateWorld(default);
        Turn(lower, Angle(goal - new Vector2(lower.WorldX, lower.WorldY)), constraint.Mix);
    }

    private static Matrix3x2 RootOf(Bone bone) => bone.Parent?.World ?? Matrix3x2.Identity;

    /// <summary>Turns a bone to an angle of the figure's space.</summary>
    private static void Turn(Bone bone, float degrees, float mix)
    {
        // Takes the shorter way round: from 10 to 350 degrees is -20, not 340.
        float change = MathF.IEEERemainder(degrees - bone.WorldRotation, 360);
        // Below a mirrored parent a turn goes the other way.
        if (bone.Parent is { World: var above } && above.M11 * above.M22 < above.M12 * above.M21)
        {
            change = -change;
        }
        bone.Pose.Rotation += change * mix;
    }

    private static float Angle(Vector2 way) => MathF.Atan2(way.Y, way.X) * (180 / MathF.PI);
}
