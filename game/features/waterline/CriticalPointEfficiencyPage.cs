/*
 * Lists the pilots who bring a token bonus in one season. RefreshData takes the season's row,
 * reads bonuses and pictures from CriticalPoints and hands one of each to the EfficientPilot at
 * the same place, which looks up the names itself.
 */
namespace Tideward.Features.Waterline;

/// <summary>The pilots who find more tokens. Show it with the row of their season.</summary>
public sealed class CriticalPointEfficiencyPage : OLUIPage<CriticalPointEfficiencyUI>
{
    public CriticalPointEfficiencyPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal) => uiPath = nameof(CriticalPointEfficiencyUI);

    public override void StepBack() => ClosePage(this);

    public override void StepOn() => StepBack();
}

public sealed class CriticalPointEfficiencyUI : BaseUI
{
    [Part] private Button backBtn = null!, outside = null!;
    [Part] private EfficientPilot[] pilots = [];

    public override void RefreshData(object? data)
    {
        // The row arrives boxed, so the page cannot be shown without one: unboxing null throws.
        var season = (int)data!;
        var bonuses = CriticalPoints.BonusesOf(season).ToList();
        // The season's first mission holds the pictures as one comma-separated text, in the order
        // of the bonuses. First throws if the season has no missions; a bonus without a picture
        // gets an empty name below.
        var pictures = CriticalPoints.MissionsOf(season).First().GirlBuffPic.Split(',');
        foreach (var (place, pilot) in pilots.Index())
        {
            pilot.Node.Active = place < bonuses.Count;
            if (place < bonuses.Count)
                pilot.Show(bonuses[place].Pilot, bonuses[place].Percent, pictures.ElementAtOrDefault(place) ?? "");
        }
    }

    protected override void OnCreate() => backBtn.OnClick = outside.OnClick = _ => OLUIPage.ClosePage(page);
}

public sealed class EfficientPilot : Component
{
    [Part] private Image icon = null!;
    [Part] private Label chText = null!, enText = null!, xiaolvTxt = null!;

    public void Show(int pilot, int percent, string picture)
    {
        var row = DatasManager.Get<GirlData>(pilot);
        icon.Sprite = Game.Load<Sprite>(picture);
        (chText.Text, enText.Text, xiaolvTxt.Text) = (row?.Name ?? "", row?.EnglishName ?? "", $"+{percent}%");
    }
}
