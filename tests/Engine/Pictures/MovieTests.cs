/*
 * Checks that a MoviePlayer prepares a movie without showing it, then plays its pictures in time
 * and starts over. The movie is written into a temporary folder that serves as Content.Root until
 * the test ends. Next moves the host on by some seconds and returns the colour in the middle of
 * the screen.
 */
using System;
using System.IO;
using System.Threading;
using Engine;
using Xunit;

namespace Mobu.Tests;

public sealed class MovieTests
{
    /// <summary>Red, green, blue, for .2 seconds each.</summary>
    private const string Colours = "UklGRsYAAABXRUJQVlA4WAoAAAACAAAAPwAAIwAAQU5JTQYAAAD/////AABBTk1GLgAAAAAAAAAAAD8AACMAAMgAAAJWUDhMFQAAAC8/wAgABxD9j/4HgITwf70Y0f/UAwBBTk1GLgAAAAAAAAAAAD8AACMAAMgAAABWUDhMFQAAAC8/wAgAB9D/iP4HgITwf70Y0f/UAwBBTk1GLgAAAAAAAAAAAD8AACMAAMgAAABWUDhMFQAAAC8/wAgABxDR//4HgITwf70Y0f/UAwBSSUZGIgAAAFdFQlBWUDhMFQAAAC8/wAgABxD9j/4HgITwf70Y0f/UAwA=";

    [Fact]
    public void ShowsOnePictureAfterTheOtherAndBeginsAgain()
    {
        string content = Content.Root;
        Content.Root = Directory.CreateTempSubdirectory("mobu-movie").FullName;
        File.WriteAllBytes(Path.Combine(Content.Root, "colours.webp"), Convert.FromBase64String(Colours));
        try
        {
            using var host = new Host();
            var screen = Stage.Put<RawImage>(Stage.NewCanvas(), 0, 0, 100, 100);
            var player = screen.Add<MoviePlayer>();
            (player.Source, player.Screen) = ("colours.webp", screen);
            bool told = false;
            player.Prepared.Add(() => told = true);
            player.Prepare();
            // Steps of no time let the player finish its work without moving the movie. The screen
            // must still be white when Prepared is told.
            Assert.True(SpinWait.SpinUntil(() => Next(0) == "FFFFFF" && told, 5000));

            player.Play();
            foreach (string colour in new[] { "FF0000", "00FF00", "0000FF", "FF0000" })
            {
                // Waiting here costs no movie time, so a slow machine does not change which colour
                // is due.
                Assert.True(SpinWait.SpinUntil(() => Next(0) == colour, 5000));
                Assert.Equal(colour, Next(.1));
                // A little more, since the sum of short times is rounded.
                Next(.11);
            }

            string Next(double seconds)
            {
                host.Step(seconds);
                return host.ColorAt(50, 50);
            }
        }
        finally
        {
            // The root is static and would otherwise point other tests to the temporary folder.
            Content.Root = content;
        }
    }
}
