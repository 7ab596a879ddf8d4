/*
 * Checks that EngineLog.Exception neither throws nor skips its Written event when the error stream
 * fails.
 */
using System;
using System.IO;
using Engine;
using Xunit;

namespace Mobu.Tests;

public class EngineLogTests
{
    [Fact]
    public void The_game_goes_on_when_its_log_can_not_be_written()
    {
        // Both the error stream and the event are static, so the finally block has to give them
        // back for the tests that follow.
        var (terminal, heard) = (Console.Error, "");
        void Hear(LogLevel level, string text) => heard = text;
        EngineLog.Written += Hear;
        Console.SetError(new FullDisk());
        try
        {
            EngineLog.Exception(new InvalidOperationException("no soup"), "kitchen");
        }
        finally
        {
            Console.SetError(terminal);
            EngineLog.Written -= Hear;
        }
        Assert.StartsWith("kitchen: ", heard, StringComparison.Ordinal);
    }

    private sealed class FullDisk : StringWriter
    {
        public override void WriteLine(string? value) => throw new IOException("No space left on device");
    }
}
