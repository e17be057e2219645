namespace Tideward.Features.TalentTower;

/// <summary>The dunes and crystals round the tower, in its salt.</summary>
public sealed class TalentTowerBg : Component
{
    [Part] private Image dunes = null!, spire = null!;
    [Part] private Image[] crystals = [];

    /// <param name="part">As the drawings are named.</param>
    public static Sprite? Drawing(int tower, string part) => Game.Load<Sprite>($"salt_{tower}_{part}");

    public void Show(int tower)
    {
        dunes.Sprite = Drawing(tower, "dunes");
        spire.Sprite = Drawing(tower, "spire");
        foreach (var crystal in crystals)
            crystal.Sprite = Drawing(tower, "crystal");
    }
}
