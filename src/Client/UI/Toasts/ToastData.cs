using System;

namespace Mobu.Toast.Core;

public interface IToastData
{
    /// <summary>Tells toasts apart in names and logs.</summary>
    string SessionId { get; }

    /// <summary>Seconds, counted from the moment in which it appears.</summary>
    float Duration { get; }

    /// <summary>In real seconds since the start.</summary>
    double ExpiredTime { get; set; }

    /// <summary>The class of the container that shows it; none means the first one.</summary>
    Type ContainerType { get; set; }
}

public abstract class ToastData : IToastData
{
    public string SessionId { get; } = $"{Letter()}{Letter()}";

    public float Duration { get; set; } = 1;

    public double ExpiredTime { get; set; }

    public Type ContainerType { get; set; }

    private static char Letter() => (char)('A' + Random.Shared.Next(26));
}
