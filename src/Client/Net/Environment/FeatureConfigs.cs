using System;
using System.Collections.Generic;

namespace Mobu;

/// <summary>The weekly tasks outside the game.</summary>
public sealed class BountyBoard
{
    public string url;
    public bool enable;
    public bool enableNoti;

    /// <summary>The moment from which weeks are counted.</summary>
    public DateTime baseTime;

    /// <summary>The seconds after which the board starts anew.</summary>
    public int repeatTime = 604800;
    public List<Content> contents = [];

    public sealed class Content
    {
        public string image;
        public float imageScale = 1;
        public string text;
    }
}

/// <summary>How moments written into a text are shown.</summary>
public sealed class TimestampVisualConfig
{
    public List<TimeFormat> timestampFormats =
    [
        new() { regexPattern = "<t:([0-9]+)>", dateTimeFormat = "MMMM dd, yyyy hh:mm tt" },
        new() { regexPattern = "<t:([0-9]+):D>", dateTimeFormat = "MMMM dd, yyyy" },
        new() { regexPattern = "<t:([0-9]+):F>", dateTimeFormat = "dddd, MMMM dd, yyyy hh:mm tt" },
    ];

    /// <summary>The frame around a moment, by the kind of the text.</summary>
    public Dictionary<string, string> tmpFormatContents = new()
    {
        ["news"] = Frame("#724f3d26"),
        ["mail"] = Frame("#FAE6C71A"),
        ["contest"] = Frame("#FAE6C71A"),
    };

    private static string Frame(string color) =>
        $" <mark padding=\"20, 20, 0, 0\" color={color}><font=\"NotoSans-Regular SDF\">{{content}}</font></mark> ";

    public sealed class TimeFormat
    {
        public string regexPattern;
        public string dateTimeFormat;
    }
}

/// <summary>The size in which each kind of figure is drawn.</summary>
public sealed class PexilRendererConfig
{
    public float baseKavriMobuSize = 770;
    public float baseStarterMobuSize = 850;
    public float baseChimeraSize = 700;
}

/// <summary>Times after which all runes and charms are taken off once, with a notice.</summary>
public sealed class UnequipAllConfig
{
    public List<Config> configs = [];

    public Config GetActiveConfig()
    {
        var now = Engine.Time.UtcNow.ToUnixTimeS();
        return configs.Find(config => config.startTime <= now && now <= config.endTime);
    }

    /// <summary>Times are Unix seconds; title, content and button are keys of texts.</summary>
    public sealed class Config
    {
        public string id;
        public long startTime;
        public long endTime;
        public string title = "notice";
        public string content;
        public string actionBtnText = "ok";
        public string actionBtnPath;
    }
}

public sealed class DebugConfig
{
    public UnlockRuneAndCharm unlockRuneAndCharm = new();

    public sealed class UnlockRuneAndCharm
    {
        public List<string> includes = ["(?:^rune_|^ecard_)", "^feature_"];
        public List<string> excludes = [".+_(?<!neutral_)[0-9]{4}$"];
    }
}

public sealed partial class Env
{
    /// <summary>The size and height of pictures inside a text, by the group and name of the picture.</summary>
    public sealed class GPHSpriteAsset
    {
        public Metric defaultMetric = new(-20, 1.1f);
        public Dictionary<string, Group> groups = new()
        {
            ["icon"] = new()
            {
                metrics = new() { ["arrow"] = new(-13, 1), ["mxp"] = new(-7, 1), ["trash"] = new(-10, 1) },
            },
        };

        public sealed class Group
        {
            public Metric defaultMetric = new();
            public Dictionary<string, Metric> metrics = [];
        }

        public sealed class Metric
        {
            public float bearingY;
            public float scale = 1;

            public Metric()
            {
            }

            public Metric(float bearingY, float scale) => (this.bearingY, this.scale) = (bearingY, scale);
        }
    }
}
