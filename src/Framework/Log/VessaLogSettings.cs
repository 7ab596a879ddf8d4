/*
 * Decides for each tag which messages are shown and in what colours. The single Instance is loaded
 * when the class is first used: a resource, if there is one, fills the list of channels, and a
 * dictionary for lookups is built from that list. A tag that isn't known yet gets a setting with
 * default values when it is first asked about, even by a mere filter test. Messages without a tag
 * share one default setting.
 */
using System;
using System.Collections.Generic;
using System.Text;
using Engine;
using Newtonsoft.Json;

namespace Core;

/// <summary>How the messages of one tag are shown, and from which level on.</summary>
public sealed class VessaLogChannelSetting
{
    // Blue letters are hard to read on a dark ground, so the hues from 220 to 270 degrees are left out.
    public const float StartShiftingColor = 220 / 360f;
    public const float RangeShiftingColor = 50 / 360f;

    [JsonProperty("tagColor")]
    private string? _tagColor;

    public VessaLogChannelSetting()
    {
    }

    public VessaLogChannelSetting(string tag) => Tag = tag;

    [JsonProperty]
    public string Tag { get; private set; } = "";

    /// <summary>
    /// With Info as the start value, Debug messages stay hidden until a setting lowers the level.
    /// </summary>
    [JsonProperty]
    public LogLevel FilteredLogLevel { get; set; } = LogLevel.Info;

    [JsonProperty]
    public bool UseTagColor { get; private set; } = true;

    /// <summary>
    /// A colour from the settings wins; otherwise it is computed from the tag at the first read and
    /// kept, so the tag must be set by then.
    /// </summary>
    public string TagColor => _tagColor ??= GetUniqueColor(Tag, .6f, 1);

    [JsonProperty]
    public bool UseMessageColor { get; private set; }

    [JsonProperty]
    public string? MessageColor { get; private set; }

    public bool IsLogAllow(LogLevel logLevel) => logLevel >= FilteredLogLevel;

    /// <summary>A colour that the text always has while the program runs, as "RRGGBB".</summary>
    public static string GetUniqueColor(string text, float saturation, float brightness)
    {
        // .NET seeds string hashes anew in each process, so a tag may change colour between runs.
        // Read as unsigned and divided by 2^32, the hash becomes a hue from 0 to 1.
        var hue = (uint)text.GetHashCode() / (float)(1L << 32);
        // Hues from 220 degrees on move up by 50 and wrap round: 252 becomes 302, and 340 becomes
        // 30. Nothing lands between 220 and 270.
        if (hue >= StartShiftingColor)
        {
            hue = (hue + RangeShiftingColor) % 1;
        }

        // Converts hue, saturation and brightness to one colour channel; n is 5 for red, 3 for
        // green and 1 for blue. For hue 0, saturation .6 and brightness 1, k is 5, 3 and 1, which
        // gives 255, 102 and 102, or "FF6666".
        int Part(int n)
        {
            var k = (n + hue * 6) % 6;
            return (int)MathF.Round(255 * brightness * (1 - saturation * Math.Clamp(Math.Min(k, 4 - k), 0, 1)));
        }

        return $"{Part(5):X2}{Part(3):X2}{Part(1):X2}";
    }
}

/// <summary>The settings of all tags. Those that are to differ from the start stand in a resource.</summary>
public sealed class VessaLogSettings
{
    private const string Resource = "resources/VessaLogSettings.json";

    [JsonProperty("defaultSetting")]
    private readonly VessaLogChannelSetting _defaultSetting = new();

    [JsonProperty("channelSettings")]
    private readonly List<VessaLogChannelSetting> _channelSettings = [];

    private readonly Dictionary<string, VessaLogChannelSetting> _channelSettingDict = [];

    public static event Action<VessaLogSettings>? OnAddNewChannel;

    public static VessaLogSettings Instance { get; } = Load();

    public IReadOnlyList<VessaLogChannelSetting> Channels => _channelSettings;

    public VessaLogChannelSetting EnsureChannelSetting(string? tag)
    {
        if (string.IsNullOrEmpty(tag))
        {
            return _defaultSetting;
        }
        if (!_channelSettingDict.TryGetValue(tag, out var setting))
        {
            // The dictionary and the list both hold the setting before the event is raised, so a
            // handler that reads Channels finds it there.
            _channelSettingDict[tag] = setting = new VessaLogChannelSetting(tag);
            _channelSettings.Add(setting);
            OnAddNewChannel?.Invoke(this);
        }
        return setting;
    }

    public bool IsLogAllowed(LogLevel logLevel, string? tag) => EnsureChannelSetting(tag).IsLogAllow(logLevel);

    /// <summary>The message behind its tag, with tags for the colours.</summary>
    public string FormatMessage(string? tag, string message)
    {
        static string Colored(bool isColored, string? color, string text) => isColored ? $"<color=#{color}>{text}</color>" : text;

        var setting = EnsureChannelSetting(tag);
        var text = new StringBuilder();
        if (!string.IsNullOrEmpty(tag))
        {
            text.Append(Colored(setting.UseTagColor, setting.TagColor, $"[{tag}] "));
        }
        return text.Append(Colored(setting.UseMessageColor, setting.MessageColor, message)).ToString();
    }

    private static VessaLogSettings Load()
    {
        var settings = new VessaLogSettings();
        if (Content.ReadText(Resource) is { } text)
        {
            Json.Shared.Fill(text, settings);
        }
        // Lookups use only the dictionary, so it has to follow the list. If a tag is listed twice,
        // the later entry wins the lookup.
        foreach (var channel in settings._channelSettings)
        {
            settings._channelSettingDict[channel.Tag] = channel;
        }
        return settings;
    }
}
