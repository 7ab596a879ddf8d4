namespace Core;

/// <summary>The one service of a type, published by the job that made it. Null before that.</summary>
public static class Locator<T>
    where T : class
{
    public static T Instance { get; set; } = null!;

    public static void Set(T instance) => Instance = instance;
}
