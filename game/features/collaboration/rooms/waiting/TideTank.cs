namespace Tideward.Features.Collaboration;

/// <summary>
/// The tank in which the level of the waiting room stands. What would be poured in shows above it as a dashed line.
/// </summary>
public sealed class TideTank : Component
{
    private const int GlugSound = 309002800;
    private const float PourSeconds = 0.8f;

    /// <summary>Water that is always there, so that the number has something to swim in.</summary>
    private const float Least = 0.18f;

    /// <summary>How far the number's middle lies below the surface.</summary>
    private const float Depth = 62;

    private const float WaveWidth = 38, WavesASecond = 0.35f;

    [Part] private Box water = null!, ghost = null!, window = null!, near = null!, far = null!;
    [Part] private Label levelNumTx = null!, nextLvNumTx = null!;
    [Part] private Box number = null!;

    private float share;

    public void Show(int level, int exp)
    {
        Tweens.StopAll(this);
        levelNumTx.SetNumber(level);
        nextLvNumTx.Text = level < TechRoom.HighestLevel ? $"{level + 1}" : "";
        Fill(ShareOf(level, exp));
        Propose(level, exp);
    }

    /// <summary>Draws the line up to which it would be full.</summary>
    public void Propose(int level, int exp) => ghost.Size = ghost.Size with { Y = HeightOf(ShareOf(level, exp)) };

    /// <summary>Each level that is reached on the way empties it again.</summary>
    public IEnumerator<Wait> Pour(int fromLevel, int level, int exp)
    {
        InterfaceSound.Play(GlugSound);
        for (var passed = fromLevel; passed < level; passed++)
        {
            yield return Glide(1);
            Show(passed + 1, 0);
        }

        yield return Glide(ShareOf(level, exp));
        Show(level, exp);
    }

    protected override void OnStep()
    {
        var drift = Clock.RealTimeWithin(1 / WavesASecond) * WavesASecond * WaveWidth;
        near.At = near.At with { X = -drift };
        far.At = far.At with { X = drift - WaveWidth };
    }

    private static float ShareOf(int level, int exp) =>
        TechRoom.NeedAt(level) is > 0 and var need ? Math.Clamp((float)exp / need, 0, 1) : 1;

    private float HeightOf(float value) => window.Height * (Least + ((1 - Least) * value));

    private void Fill(float value)
    {
        share = value;
        water.Size = water.Size with { Y = HeightOf(value) };

        // In a full tank it would be cut off by the upper edge.
        number.At = number.At with { Y = MathF.Min(HeightOf(value) - Depth, window.Height - number.Height) };
    }

    private Wait Glide(float to)
    {
        Tween.To(share, to, PourSeconds, Fill).Eased(Ease.InOutQuad).On(this).InRealTime();
        return Wait.RealSeconds(PourSeconds);
    }
}
