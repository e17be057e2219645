namespace Tideward.Battles.Hud;

/// <summary>
/// What shows whom the player steers: a circle at the pilot's feet, a word under her bar, and over her head the magazine and
/// the sign of the helm. An automatic fight has neither word nor sign. At the left edge the marks stay beside the pilots' cards.
/// </summary>
public sealed class HelmMarks : Component
{
    private const float CircleDegreesASecond = 30;

    /// <summary>The sign floats above the pilot's head, and makes room there for the magazine.</summary>
    private const float MagazineRise = 2, HelmRise = 2, HelmRiseOverMagazine = 5.2f, HelmSeconds = 0.12f;

    /// <summary>Half the width of the magazine's numbers, which are wider than the sign, and half its height.</summary>
    private const float HalfWidth = 2.5f, HalfHeight = 1.5f;

    [Part] private Node circle = null!, helm = null!;
    [Part] private WorldText groupText = null!;
    [Part] private AmmunitionAnimation ammunitionAnim = null!;

    private float helmRise;

    public bool IsShown => circle.Active;

    /// <summary>The middle of the magazine, and of the sign of the helm, while they are to be seen.</summary>
    public Vector3? Magazine => IsShown && ammunitionAnim.GetActive() ? ammunitionAnim.Node.Position : null;
    public Vector3? Helm => helm.Active ? helm.Position : null;

    /// <summary>Null when somebody else is steered. Call it again when a close-up begins, which hides the magazine, or ends.</summary>
    public void SetPilot(PlayerUnit? pilot)
    {
        circle.Active = pilot is not null;
        var battle = Battle.instance;
        if (pilot?.shootFSM is { } weapon && battle.levelController.isLevelRunning && !battle.battleUI.closeupManage.HasCloseup())
            ammunitionAnim.Init(pilot, weapon);
        else
            ammunitionAnim.Remove();
    }

    public void Follow(Vector3 head)
    {
        groupText.Enabled = helm.Active = IsShown && !Battle.IsAutoFight;
        if (!IsShown)
            return;
        circle.Children[0].LocalAngles = new Vector3(0, 0, CircleDegreesASecond * Clock.TimeWithin(360 / CircleDegreesASecond));
        var rise = ammunitionAnim.GetActive() ? HelmRiseOverMagazine : HelmRise;
        helmRise = Maths.MoveTowards(helmRise, rise, (HelmRiseOverMagazine - HelmRise) * Clock.Delta / HelmSeconds);
        var (magazineAt, helmAt) = (head + Vector3.UnitY * MagazineRise, head + Vector3.UnitY * helmRise);

        // One alone beside the other would point at somebody else.
        var hidden = HiddenByCards(helm.Active ? helmAt : magazineAt);
        ammunitionAnim.Node.Position = MoveRight(magazineAt, hidden);
        helm.Position = MoveRight(helmAt, hidden);
    }

    /// <summary>How many pixels of a mark at that place lie beneath the cards.</summary>
    private float HiddenByCards(Vector3 place)
    {
        var reach = MathF.Max(HalfWidth, ammunitionAnim.CaptionWidth / 2);
        var corner = Battle.SceneCamera.WorldToScreen(place + new Vector3(-reach, HalfHeight, 0));

        // They never reach the middle, and where they end takes long to find out.
        return corner.X > Screen.Width / 2f ? 0 : MathF.Max(0, Battle.instance.battleUI.changeButtonManage.EdgeAt(corner.Y) - corner.X);
    }

    private static Vector3 MoveRight(Vector3 place, float pixels)
    {
        var camera = Battle.SceneCamera;
        return pixels > 0 ? camera.ScreenToWorld(camera.WorldToScreen(place) + new Vector3(pixels, 0, 0)) : place;
    }
}
