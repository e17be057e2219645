namespace Tideward.Battles.Flow;

/// <summary>Hot air before a layer of scenery, which wavers more the higher it stands over the ground.</summary>
public sealed class DistortionObj : Component
{
    private const string HotAir = "HotAir";

    [Part(".")] private Parallax layer = null!;
    private Material still = null!;
    private Material? hot;

    protected override void OnStart() => (still, hot) = (layer.Material, Assets.Load<Material>(HotAir));

    protected override void OnLateStep() => layer.Material = LocalStorage.Shows(LocalStorage.warp) && hot is not null ? hot : still;
}
