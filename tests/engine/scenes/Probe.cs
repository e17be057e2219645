namespace Tideward.Engine.Tests.Scenes;

/// <summary>Writes its hooks into a diary, and lets a test act inside any of them.</summary>
internal sealed class Probe(List<string> diary, string name = "", Action<Probe, string>? inside = null) : Component
{
    protected override void OnCreate() => Note("create");

    protected override void OnEnable() => Note("enable");

    protected override void OnStart() => Note("start");

    protected override void OnStep() => Note("step");

    protected override void OnLateStep() => Note("late");

    protected override void OnDisable() => Note("disable");

    protected override void OnDestroy() => Note("destroy");

    private void Note(string hook)
    {
        diary.Add(name + hook);
        inside?.Invoke(this, hook);
    }
}
