namespace Tideward.Core;

/// <summary>The base of a class that has one instance, made at its first use.</summary>
public class Singleton<T> where T : class, new()
{
    protected static T? m_Instance;

    public static T Instance => m_Instance ??= new T();

    public static T GetInstance() => Instance;
}
