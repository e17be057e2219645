namespace Tideward.Features.Pilots;

/// <summary>The floor that a pilot's talents have reached, in a ring of those lit there.</summary>
public sealed class TalentSimpleIcon : Component
{
    private const int Floors = 10;

    [Part] private Image progress = null!;
    [Part] private Label talentText = null!;

    /// <summary>Hidden until talents are open.</summary>
    public void RefreshIcon(ProtoGirl pg)
    {
        Node.Active = UICommonData.AreTalentsOpen;
        var isFull = pg.TalentID.Count >= TalentRewardData.PerLayer;
        var floor = Math.Clamp(pg.TalentLayer, 1, Floors);
        talentText.SetNumber(isFull ? Math.Min(floor + 1, Floors) : floor);
        progress.FillAmount = (float)pg.TalentID.Count / TalentRewardData.PerLayer;
    }
}
