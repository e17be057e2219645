/*
 * Draws a developer panel whose count comes from the evil camp's unit list and whose buttons
 * switch the nodes of pilots other than the controlled one. Init must run before the first
 * OnPanel, which reads the unit manager.
 */
namespace Tideward.Battles.Flow;

/// <summary>The panel of a test stage: it counts the enemies, and takes pilots off the field and back.</summary>
public sealed class TestLevelComponent : DevPanel
{
    private const float Width = 110, Height = 36;

    private UnitManager units = null!;
    /// <summary>
    /// The count of -1 matches no list, so the first draw builds the text even for 0 enemies; later
    /// it is rebuilt when the count changes.
    /// </summary>
    private (int Count, string Text) enemies = (-1, "");

    public void Init(Battle battle) => units = battle.unitManager;

    public void HidePlayer() => FindFollower(isShown: true)?.Node.Active = false;

    public void ShowPlayer() => FindFollower(isShown: false)?.Node.Active = true;

    protected override void OnCreate() => Corner = Align.Right;

    protected override void OnPanel()
    {
        if (units.units[Camp.Evil].Count is var count && count != enemies.Count)
            enemies = (count, $"怪物個數：{count}");
        Text(enemies.Text, Width);
        if (Button("隱藏一個妹子", Width, Height))
            HidePlayer();
        if (Button("顯示一個妹子", Width, Height))
            ShowPlayer();
    }

    private PlayerUnit? FindFollower(bool isShown) =>
        units.players.Find(pilot => pilot != Battle.CurrentPlayer && pilot.Node.Active == isShown);
}
