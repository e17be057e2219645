namespace Tideward.UI;

/// <summary>An image that shatters into pieces, which fly apart, fall and fade.</summary>
public sealed class UIBreakRect : Image
{
    /// <summary>How far an inner grid point strays, as a share of the box.</summary>
    private const float Jag = 0.25f;

    public int seqWidth = 1, seqHeight = 1;
    public float speed = 1, startSpeed = 1, bombSpeed = 1, gravity = 1, lifeTime = 1;

    private Vector2[,]? normalPoints;
    private Vector2[,] velocities = new Vector2[0, 0];
    private float time;

    /// <summary>Shatters a plain rectangle in the place of the target, and removes it afterwards. Callers may tint it.</summary>
    public static UIBreakRect CreateInstance(
        Box target, Node? parent, float lifeTime, int seqWidth, int seqHeight,
        float speed, float startSpeed, float bombSpeed, float gravity)
    {
        var rect = Game.Load<Template>("BreakRect")!.Spawn<UIBreakRect>(parent ?? target.Node.Parent);
        rect.lifeTime = lifeTime;
        rect.seqWidth = seqWidth;
        rect.seqHeight = seqHeight;
        rect.speed = speed;
        rect.startSpeed = startSpeed;
        rect.bombSpeed = bombSpeed;
        rect.gravity = gravity;
        rect.Box.Size = target.Rect.Size;
        rect.Node.Position = target.Node.ToWorld(new Vector3(target.Rect.Center, 0));
        rect.Node.Destroy(lifeTime);
        return rect;
    }

    protected override void OnEnable()
    {
        time = 0;
        normalPoints = null;
    }

    protected override void OnStep()
    {
        time += Clock.Delta;
        MarkDirty();
    }

    protected override void Build(UIMesh mesh, Rect rect)
    {
        var points = normalPoints ?? Crack();
        var uv = Sprite?.Uv ?? default;
        var color = Color.WithAlpha(Alpha * (1 - Maths.Clamp01(time / lifeTime)));
        var t = time * speed;
        for (var i = 0; i < seqWidth; i++)
        {
            for (var j = 0; j < seqHeight; j++)
            {
                var corner = rect.Min + velocities[i, j] * t - Vector2.UnitY * gravity * t * t / 2;
                mesh.AddPolygon([At(points[i, j]), At(points[i, j + 1]), At(points[i + 1, j + 1]), At(points[i + 1, j])]);

                UIVertex At(Vector2 share) => new(corner + rect.Size * share, color, uv.Min + uv.Size * share);
            }
        }
    }

    private static float Stray(int line, int lines) =>
        line == 0 ? 0 : line == lines ? 1 : (float)line / lines + Whim.Range(-Jag, Jag) / 2;

    private Vector2[,] Crack()
    {
        normalPoints = new Vector2[seqWidth + 1, seqHeight + 1];
        velocities = new Vector2[seqWidth, seqHeight];
        for (var i = 0; i <= seqWidth; i++)
        {
            for (var j = 0; j <= seqHeight; j++)
            {
                normalPoints[i, j] = new Vector2(Stray(i, seqWidth), Stray(j, seqHeight));
                if (i == 0 || j == 0)
                    continue;
                var outwards = ((normalPoints[i, j] + normalPoints[i - 1, j - 1]) / 2 - new Vector2(0.5f)).Normalized();
                velocities[i - 1, j - 1] = TextShake.Tremble(startSpeed) + outwards * bombSpeed;
            }
        }

        return normalPoints;
    }
}
