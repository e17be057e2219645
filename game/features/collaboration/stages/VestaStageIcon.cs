/*
 * Draws one stage as a wheel with its number, colours, stars and monster, and plays the scene
 * after a win. The page fills the icon first and rolls it afterwards, because the roll reads from
 * the star images how many stars there are to land.
 */
namespace Tideward.Features.Collaboration;

/// <summary>A stage of the guest harbour: one of its wheels, and the monster below that calls for it to stop.</summary>
public sealed class VestaStageIcon : Component
{
    private const float TurnSeconds = 0.9f, HopSeconds = 0.45f, HopHeight = 46;
    private const float StarSeconds = 0.35f, StarSwell = 3;
    private const int TurnSound = 100080400;

    private static readonly Color Locked = Color.FromHex(0x6B7591);

    /// <summary>By difficulty. The next stage to win has the second one.</summary>
    private static readonly (Color Won, Color Next)[] Hubs =
    [
        (Palette.Done, Palette.Coral),
        (Color.FromHex(0x9A62E8), Color.FromHex(0xB233BA)),
        (Color.FromHex(0xFFAE2B), Color.FromHex(0xE70714)),
    ];

    [Part] public Button button = null!;
    [Part] private Node wheel = null!, black = null!, call = null!, bossTag = null!;
    [Part] private Image hub = null!, lines = null!;
    [Part] private Label number = null!;
    [Part] private Box caller = null!;
    [Part("caller/figure")] private EnemyPreviewUI figure = null!;
    [Part("starImg")] private IconSwitcher[] starImg = [];

    public void Show(VestaStageData stage, int stars, bool isOpen, bool isWon)
    {
        // Levels count from 1 and the table from 0, so only levels 1 to 3 have colours.
        var (won, next) = Hubs[stage.Level - 1];
        number.Text = isOpen ? $"{stage.Order}" : "";
        hub.Color = !isOpen ? Locked : isWon ? won : next;
        black.Active = !isOpen;
        call.Active = isOpen && !isWon;
        bossTag.Active = stage.Icon > 1;
        lines.Color = isOpen ? next : Color.Clear;
        foreach (var (index, star) in starImg.Index())
        {
            star.Node.Active = isWon;
            // With 2 stars, the images at 0 and 1 are filled and the one at 2 stays empty.
            star.SelectIndex = index < stars ? 1 : 0;
        }

        // The preview takes the last monster of the first battle of the stage.
        figure.Fill(EnemyPreviewUI.MonstersOf(DatasManager.Get<BattleData>(DatasManager.Get<StageData>(stage.StageID)!.BattleID[0]))
            .LastOrDefault());
    }

    /// <summary>The wheel can turn again, the caller before it hops, and its stars land on it.</summary>
    public IEnumerator<Wait> Roll()
    {
        // The filled stars are remembered before they are emptied; the loop below fills just these
        // again, one after the other.
        var stars = Array.FindAll(starImg, star => star.SelectIndex == 1);
        Array.ForEach(stars, star => star.SelectIndex = 0);
        InterfaceSound.Play(TurnSound);
        Tween.To(360, 0, TurnSeconds, angle => wheel.LocalAngles = new Vector3(0, 0, angle)).Eased(Ease.OutBack).On(this);
        var rest = caller.At;
        // The height follows 4 · way · (1 - way): 0 at both ends and 1 halfway, so the caller
        // rises by 46 and lands where it stood.
        Tween.To(0, 1, HopSeconds, way => caller.At = rest + new Vector2(0, HopHeight * 4 * way * (1 - way))).On(caller);
        // The hop is shorter than the turn, so both are over before the first star lands.
        yield return Wait.RealSeconds(TurnSeconds);
        foreach (var (index, star) in stars.Index())
        {
            star.SelectIndex = 1;
            var box = star.Node.Get<Box>()!;
            Tween.To(StarSwell, 1, StarSeconds, swell => box.Swell = swell).Eased(Ease.OutCubic).On(box);
            Game.Play("UI", $"UI_Star_{index + 1}");
            yield return Wait.RealSeconds(StarSeconds);
        }
    }
}
