/*
 * Takes the recorded first battle from a real server and lets the tutorial rewrite it for the
 * player who is logged in. The configuration changes the opening state and injects actions, and
 * the test mixes entries that fit with entries that point nowhere. The recording is altered in
 * place, so the assertions read the same object that was passed in.
 */
using System;
using System.IO;
using System.Linq;
using System.Net.Http;
using Mobu.Tests.Net;
using Mobu.Tutorial;
using Newtonsoft.Json;
using Tovren.State;
using Xunit;
using Sent = Mobu.Rules.Model;

namespace Mobu.Tests.Tutorial;

public sealed class RecordedLessonTests(RealServerHouse house) : IClassFixture<RealServerHouse>
{
    [Fact]
    public void The_player_stands_in_a_recording_with_what_the_lesson_adds()
    {
        using var client = new RunningClient(house.Server).LogIn("Learner");
        using var http = new HttpClient();
        using var answer = http.Send(new(System.Net.Http.HttpMethod.Get, house.Server.Address + "/content/lessons/first-battle"));
        using var bytes = new MemoryStream();
        answer.Content.CopyTo(bytes, null, default);
        var recording = BattleLog.Create(bytes.ToArray());
        // The cast makes the writer receive the general action type, not the Endgame case.
        var addition = Convert.ToBase64String(Sent.Writer.Bytes((Sent.Action)new Sent.Action.Endgame { Winner = 1 }));
        // The energy of the first player becomes 9, and the second change leads nowhere.
        var config = JsonConvert.DeserializeObject<BattleTutorialConfig>(
            $$"""
            {
              "preLogEntries": ["{{Base64("00 02 03 03 00 02 0A 01 09")}}", "{{Base64("00 02 03 03 07 02 0A 01 09")}}"],
              "injectActions": [
                {"messageIndex": 1, "actionIndex": 0, "action": "{{addition}}"},
                {"messageIndex": 1, "actionIndex": 99, "action": "{{addition}}"},
                {"messageIndex": 99, "action": "{{addition}}"}
              ]
            }
            """);
        TutorialManager.CheatBattleLog(recording, config);

        var players = recording.InitiateLog.Players;
        Assert.Equal(("Learner", GameServerAPI.ProfileState.userID, "I am bot", 9), (players[0].Info.Name, players[0].Info.UserId, players[1].Info.UserId, (int)players[0].Energy));
        // Index 0 puts the addition first. Index 99 is past the end of the message and puts it
        // last. The entry for message 99 finds no message and is dropped without an error.
        Assert.Equal(["Endgame", "CardPlay", "UpdateChimeraIntents", "Endgame"], recording.ActionLogs[1].GetActions().Select(action => action.CaseName));
    }

    /// <summary>
    /// FromHexString accepts no spaces. "01 09" becomes two bytes and then AQk=.
    /// </summary>
    private static string Base64(string bytes) => Convert.ToBase64String(Convert.FromHexString(bytes.Replace(" ", "")));
}
