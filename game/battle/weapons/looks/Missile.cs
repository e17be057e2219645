namespace Tideward.Battles.Weapons;

/// <summary>Drives the body beside it towards something, harder and harder.</summary>
public sealed class Missile : Component
{
    /// <summary>How much speed it gains each second, in units a second.</summary>
    public float Speed;

    [Part(".")] private LooseBody body = null!;

    public Node? Target { get; set; }

    protected override void OnStep()
    {
        if (!Target.IsAlive())
            return;
        Node.LookAt(Target.Position);
        body.Push(Node.Forward * Speed * Clock.Delta);
    }
}
