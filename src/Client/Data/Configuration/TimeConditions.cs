namespace Mobu;

/// <summary>Holds from one moment to another, both in Unix seconds.</summary>
public sealed class DateTimeCondition : IAppCondition
{
    public long startTime;
    public long endTime;

    public bool IsValid()
    {
        var now = Engine.Time.UtcNow.ToUnixTimeS();
        return startTime <= now && now <= endTime;
    }
}

/// <summary>Holds between two times of the player's day, in seconds since midnight.</summary>
public sealed class TimeOfDayCondition : IAppCondition
{
    public int fromSecond;
    public int toSecond;

    public bool IsValid()
    {
        var seconds = Engine.Time.UtcNow.ToLocalTime().TimeOfDay.TotalSeconds;
        return fromSecond <= seconds && seconds <= toSecond;
    }
}
