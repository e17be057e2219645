namespace Tideward.UI;

/// <summary>Spins its node.</summary>
public sealed class UGUIRotation : Component
{
    /// <summary>Degrees a second.</summary>
    public float speed = 5;

    protected override void OnStep() => Node.Rotate(Vector3.UnitZ * speed * Clock.Delta);
}

/// <summary>Lets its node wobble about a point, on two circles of different speeds.</summary>
public sealed class UGUIShake : Component
{
    public float length = 2, speed = 1;
    public Vector2 offest;

    protected override void OnStep()
    {
        var a = Clock.TimeWithin(2 * MathF.Tau / speed) * speed;
        var b = (a + 1) * 1.5f;
        var sway = new Vector2(MathF.Cos(a) + MathF.Cos(b), MathF.Sin(a) + MathF.Sin(b));
        Node.LocalPosition = new Vector3(offest + sway * length, 0);
    }
}

/// <summary>Lets its box swell and sink a little, like somebody who breathes, or water. Of several, each does so by herself.</summary>
public sealed class UGUIBreath : Component
{
    /// <summary>By which share it grows, and how long a breath takes.</summary>
    public float depth = 0.005f, seconds = 3.6f;

    private readonly float start = Whim.Range(0, MathF.Tau);

    [Part(".")] private Box box = null!;

    protected override void OnStep() => box.Swell = 1 + depth * MathF.Sin(start + Clock.RealTimeWithin(seconds) * MathF.Tau / seconds);
}

/// <summary>For the events of a clip: brings one of two elements to the front.</summary>
public sealed class UGUITransformEvent : Component
{
    public Node? trans1, trans2;

    public void SetTransform1() => trans1?.MoveToFront();

    public void SetTransform2() => trans2?.MoveToFront();
}

/// <summary>Slides the picture of the graphic beside it by an offset that a clip or code drives.</summary>
public sealed class ImageMaterialOffestChanger : Component, IMeshModifier
{
    public Vector2 offest
    {
        get;
        set
        {
            field = value;
            Node.Get<Graphic>()?.MarkDirty();
        }
    }

    public void Modify(UIMesh mesh)
    {
        foreach (ref var vertex in mesh.Vertices)
            vertex.Uv += offest;
    }
}
