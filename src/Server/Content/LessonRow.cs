using System.Collections.Generic;

namespace Mobu.Server;

/// <summary>A battle for a lesson: the seed deals its cards, and the moves are told in order.</summary>
internal sealed class LessonRow
{
    public ulong Seed { get; init; }
    public List<string> Moves { get; init; } = [];
}
