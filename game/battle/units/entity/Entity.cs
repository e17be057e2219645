namespace Tideward.Battles.Units;

/// <summary>A part that wants a call in every frame.</summary>
public interface IUpdate
{
    void Update();
}

/// <summary>How skills, buffs and effects reach a unit: they ask it for the part they need.</summary>
public interface IEntity : IUpdate
{
    T AddComponent<T>(T component) where T : class;

    T AddComponent<T>() where T : class, new();

    bool RemoveComponent(IComponent component);

    T? GetComponent<T>() where T : class;
}

/// <summary>A unit's parts by type. A part is found under the type it was added as, and under its own class.</summary>
public sealed class Entity(Component mono) : IEntity
{
    private const int UsualParts = 37;

    private readonly Dictionary<Type, object> componentDic = new(UsualParts);
    private readonly List<IUpdate> updates = [];

    public T AddComponent<T>(T component) where T : class
    {
        componentDic.Add(typeof(T), component);
        componentDic[component.GetType()] = component;
        if (component is IUpdate stepping)
            updates.Add(stepping);
        return component;
    }

    public T AddComponent<T>() where T : class, new()
    {
        var part = new T();
        if (part is Component component)
            mono.Node.Add(component);
        return AddComponent(part);
    }

    public T? GetComponent<T>() where T : class => (T?)componentDic.GetValueOrDefault(typeof(T));

    public bool RemoveComponent(IComponent component)
    {
        if (component is IUpdate stepping)
            updates.Remove(stepping);
        (component as Component)?.Destroy();
        return componentDic.Remove(component.GetType());
    }

    public void Update()
    {
        for (var index = 0; index < updates.Count; index++)
            updates[index].Update();
    }

    public override string ToString() => mono.ToString();
}
