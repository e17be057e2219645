namespace Tideward.Features.TalentTower;

/// <summary>A storey of the tower. The monster that lives there stands in it until the player has been through.</summary>
public sealed class TalentTowerTierCell : Component
{
    private static readonly Color Waiting = Color.FromHex(0x6E4A66), Current = Palette.Buoy, Clear = Palette.Done;
    private static readonly Color Pale = Color.FromHex(0xF4D9D4);

    [Part(".")] private Box box = null!;
    [Part] private Image wall = null!, veil = null!, lamp = null!;
    [Part] private Image[] crystals = [];
    [Part] private Label tier_Txt = null!;
    [Part] private Node glow = null!, clear_Txt = null!, flag = null!;
    [Part] private EnemyPreviewUI resident = null!;

    /// <summary>The left end of its ledge, at the height of its floor.</summary>
    public Vector2 Ledge => box.At - new Vector2(box.Width / 2, 0);

    /// <summary>The one whom the battle is about comes last in its announcement.</summary>
    public static MonsterData? ResidentOf(TalentTowerStageData floor) =>
        EnemyPreviewUI.MonstersOf(DatasManager.Get<BattleData>(DatasManager.Get<StageData>(floor.StageId)!.BattleID[0])).LastOrDefault();

    public void UpdateTierDisplay(TalentTowerStageData floor, bool isClear, bool isCurrent)
    {
        wall.Sprite = veil.Sprite = TalentTowerBg.Drawing(floor.TowerId, $"storey_{floor.Tier}");
        foreach (var crystal in crystals)
            crystal.Sprite = TalentTowerBg.Drawing(floor.TowerId, "crystal");
        lamp.Color = isClear ? Clear : isCurrent ? Current : Waiting;
        tier_Txt.Text = isClear ? "" : $"{floor.Tier}";
        tier_Txt.Color = isCurrent ? Palette.Text : Pale;
        glow.Active = isCurrent;
        clear_Txt.Active = flag.Active = isClear;
        veil.Node.Active = !isClear && !isCurrent;
        resident.Fill(isClear ? null : ResidentOf(floor));
    }
}
