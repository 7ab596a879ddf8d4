/*
 * Queues events, stores them on disk and sends them in batches. InitManager loads what the last
 * run left, and StartSession opens the gate: until then, events are dropped and nothing is sent. A
 * timer then takes a batch through DoRequest, and OnReply either plans another try or removes the
 * batch from the queue. LateUpdate and Quitting write the queue whenever _hasNews says that it
 * changed.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Threading.Tasks;
using Engine;
using Mobu;
using MobuCore.Singleton;
using Newtonsoft.Json.Linq;

namespace Analytic;

/// <summary>Keeps what the player does until the collector has it. Events go out together, and are given up after a few failures.</summary>
[VessaSingleton(VessaSingletonAttribute.Type.CreateOnNewScenode, false)]
public class AnalyticManager : VessaSingleton<AnalyticManager>
{
    public static AnalyticListData analyticListData = new();

    /// <summary>
    /// Copied into each event as it is added, so a change doesn't touch events that already wait.
    /// </summary>
    public string userId;
    public string sessionId;
    public bool initialized;
    public float lastRequestTime;

    /// <summary>Those that wait for another try, with the number of failures.</summary>
    public readonly Dictionary<AnalyticRequest, int> dictRetryRequests = [];

    private Task _saving = Task.CompletedTask;
    /// <summary>
    /// The queue differs from what was last handed over for saving. Whatever changes the list must
    /// set it, or the change may be lost on exit.
    /// </summary>
    private bool _hasNews;

    private static Env.Analytic Settings => HttpConstants.Current.analytic;

    private static string buildVersion => $"{GlobalFlags.BuildVersion}-{BuildNumber.build}";

    public static Dictionary<string, object> GetCommonFields()
    {
        var fields = new Dictionary<string, object>
        {
            ["uuid"] = Guid.NewGuid().ToString(),
            ["timestamp"] = Time.UtcNow.ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture),
            ["user_id"] = instance.userId,
            ["session_id"] = instance.sessionId,
            ["build_version"] = $"{buildVersion}::{HttpConstants.Current.GetInstallSource()}",
            ["device_name"] = Platform.Name,
            ["device_id"] = Platform.DeviceId,
            ["platform_name"] = Platform.Name,
            ["platform_version"] = Platform.SystemDescription,
            ["internet_type"] = GlobalFlags.NetworkAvailable ? "wifi_or_cable" : "unknown",
        };
        // TryAdd lets the settings add fields but not replace those above: a custom "user_id" is
        // ignored.
        foreach (var (name, value) in Settings.customFields)
        {
            fields.TryAdd(name, value);
        }
        return fields;
    }

    public void StartSession()
    {
        sessionId = Guid.NewGuid().ToString();
        // Makes the interval count as over, so the timer's next tick may send what an earlier run
        // left.
        lastRequestTime = float.MinValue;
        initialized = true;
        Log.Debug("Analytic", "AnalyticManager StartSession");
    }

    public void AddEvent(EventTypes type, string eventName, string refEventName) =>
        AddEvent(type, new { @event = eventName, @ref = refEventName });

    public void AddEvent(EventTypes type, object data, string eventName, string refEventName)
    {
        if (initialized)
        {
            var made = Create(type, data);
            // Merged after the data, so these names win over fields of the same name in it.
            made.data.Merge(JObject.FromObject(new { @event = eventName, @ref = refEventName }));
            AddEvent(made);
        }
    }

    public void AddEvent(EventTypes type, object data)
    {
        if (initialized)
        {
            AddEvent(Create(type, data));
        }
    }

    public void AddEvent(AnalyticEvent analyticEvent)
    {
        if (!initialized)
        {
            return;
        }
        // Stamped now rather than on sending, so a late event keeps its true time. Nothing may
        // change the event once it is in the list, since a background save may be reading it.
        analyticEvent.data.Merge(JObject.FromObject(GetCommonFields()));
        var waiting = analyticListData.listEventDatas;
        waiting.Add(analyticEvent);
        // Drops the oldest beyond the limit: with 102 events and a limit of 100, the first two go.
        // Below the limit the count is 0.
        waiting.RemoveRange(0, Math.Max(0, waiting.Count - Settings.maxLocalEventCount));
        _hasNews = true;
    }

    public void CheckSendAnalyticRequest()
    {
        if (analyticListData.listEventDatas.Count > 0)
        {
            DoRequest(null);
        }
    }

    /// <param name="request">Null takes the oldest events that aren't under way to another try.</param>
    public void DoRequest(AnalyticRequest request)
    {
        if (!initialized)
        {
            return;
        }
        request ??= new()
        {
            events = analyticListData.listEventDatas.Except(dictRetryRequests.Keys.SelectMany(waiting => waiting.events)).Take(Settings.eventPerRequest).ToList(),
        };
        if (request.events.Count > 0)
        {
            // A reply without text counts as a failure, even if there was no error.
            AnalyticServerAPI.PostAPI(Settings.postUrl, request, (error, reply) => OnReply(request, error == null && !string.IsNullOrEmpty(reply)));
        }
    }

    public IEnumerator RequestAfter(AnalyticRequest request, float seconds)
    {
        yield return new WaitRealSeconds(seconds);
        DoRequest(request);
    }

    protected override void InitManager() => analyticListData = AnalyticListData.LoadFromDevice();

    protected override void Start() => Run(CheckingTimer());

    /// <summary>All that happened in a frame is written at once, beside the game.</summary>
    protected override void LateUpdate()
    {
        // One save at a time. News that comes during a save keeps the flag set and is written in a
        // later frame.
        if (_hasNews && _saving.IsCompleted)
        {
            _hasNews = false;
            // Copied on the game's thread, because a list that grows while the task serializes it
            // would break the save.
            var waiting = analyticListData.Copy();
            _saving = Task.Run(waiting.SaveToDevice);
        }
    }

    protected override void Quitting()
    {
        // An older save still running could otherwise collide with the last one or overwrite it.
        _saving.Wait();
        if (_hasNews)
        {
            analyticListData.SaveToDevice();
        }
    }

    private static AnalyticEvent Create(EventTypes type, object data)
    {
        var fields = JObject.FromObject(data);
        // An event made from names alone gets its event name as action. Null has two forms here: a
        // missing field, and a field holding a JSON null.
        if (type == EventTypes.track && fields["action"] is null or { Type: JTokenType.Null })
        {
            fields["action"] = fields["event"];
        }
        return new() { type = type, data = fields };
    }

    private void OnReply(AnalyticRequest request, bool isTaken)
    {
        var failures = dictRetryRequests.GetValueOrDefault(request) + 1;
        // With a retryNumber of 3, the first failure waits 2 seconds and the second 4; the third
        // gives up.
        if (!isTaken && failures < Settings.retryNumber)
        {
            dictRetryRequests[request] = failures;
            Run(RequestAfter(request, MathF.Pow(2, failures)));
            return;
        }
        // Reached by success and by giving up alike: either way the events leave the queue, and
        // the save that follows keeps them from returning after a restart.
        dictRetryRequests.Remove(request);
        analyticListData.listEventDatas.RemoveAll(request.events.Contains);
        _hasNews = true;
    }

    private IEnumerator CheckingTimer()
    {
        while (true)
        {
            yield return new WaitRealSeconds(1);
            if (initialized && Time.RealNow - lastRequestTime > Settings.requestInterval)
            {
                lastRequestTime = (float)Time.RealNow;
                CheckSendAnalyticRequest();
            }
        }
    }
}
