namespace Tideward.UI;

/// <summary>Swaps in copies of a glitch material and runs their step from 1 down to 0.</summary>
public abstract class Glitch : Component
{
    private static readonly ShaderName StepName = "_Step";

    public Material? glitchMat;

    /// <summary>Seconds; with 0 the glitch stays until it is stopped.</summary>
    public float durTime = 1;

    public bool playOnAwake = true;

    private Material? curMat;
    private Action? restore;
    private float animStartTime;

    public bool isRuning => curMat is not null;

    public void Play()
    {
        if (glitchMat is null)
            return;
        Stop();
        curMat = glitchMat.Copy();
        curMat.Values.Set(StepName, 1f);
        restore = Dress(curMat);
        animStartTime = Clock.Time;
    }

    public void Stop()
    {
        restore?.Invoke();
        restore = null;
        curMat = null;
    }

    /// <summary>Puts the material on, and answers with the way to take it off again.</summary>
    protected abstract Action Dress(Material material);

    protected override void OnEnable()
    {
        if (playOnAwake)
            Play();
    }

    protected override void OnStep()
    {
        if (curMat is null || durTime <= 0)
            return;
        var t = Maths.Clamp01((Clock.Time - animStartTime) / durTime);
        curMat.Values.Set(StepName, 1 - t);
        if (t >= 1)
            Stop();
    }
}

/// <summary>The glitch over everything that is drawn in the world below its node.</summary>
public sealed class GlitchTransition : Glitch
{
    protected override Action Dress(Material material)
    {
        var worn = Node.GetAllBelow<Drawer>().Select(drawer => (Drawer: drawer, drawer.Material)).ToList();
        worn.ForEach(each => each.Drawer.Material = material);
        return () => worn.ForEach(each => each.Drawer.Material = each.Material);
    }
}

/// <summary>The glitch over the graphic on its node.</summary>
public sealed class UIGlitchTransition : Glitch
{
    [Part(".")] private Graphic graphic = null!;

    protected override Action Dress(Material material)
    {
        var prevMat = graphic.Material;
        graphic.Material = material;
        return () => graphic.Material = prevMat;
    }
}
