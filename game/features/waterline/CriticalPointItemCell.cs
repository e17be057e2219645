/*
 * Shows one prize of the board with its two counts, and animates it. Refresh takes the counts from
 * the data, while Hop adds one locally, so a later Refresh has to bring the server's number.
 * TurnOver calls Refresh halfway through its turn.
 */
namespace Tideward.Features.Waterline;

/// <summary>A prize at the edge of the water: how many of it there were, and how many have been drawn.</summary>
public sealed class CriticalPointItemCell : Component
{
    private const float HopSeconds = 0.3f, HopSwell = 0.24f, TurnSeconds = 0.18f, Sold = 0.5f;

    private static readonly Color Bright = Color.White, Done = Palette.EnoughOnDark;

    [Part(".")] private Box box = null!;
    [Part] private BackPackCell itemCell = null!;
    [Part("itemCell")] private Group group = null!;
    [Part] private Label nameText = null!, haveText = null!;
    [Part] private Node clear = null!;

    private int haveNum, maxNum;

    public Vector2 Place => box.At;

    public void Refresh(CriticalPointRewardPoolCell prize)
    {
        itemCell.ShowDropItem(prize.ItemId);
        nameText.Text = DatasManager.Get<ItemData>(prize.ItemId)?.Name ?? "";
        (haveNum, maxNum) = (prize.Count, prize.MaxCount);
        ShowCount();
    }

    /// <summary>It has been drawn once more.</summary>
    public void Hop()
    {
        haveNum++;
        ShowCount();
        // Half a sine wave: the swell is 1 at both ends and 1.24 at share 0.5, so the cell ends at
        // its own size.
        Tween.To(0, 1, HopSeconds, share => box.Swell = 1 + HopSwell * MathF.Sin(share * MathF.PI)).On(this).InRealTime();
    }

    /// <summary>Turns over, and shows what lies there now.</summary>
    public IEnumerator<Wait> TurnOver(CriticalPointRewardPoolCell prize)
    {
        // The first slot is larger than the others, so the turn folds X relative to the present
        // scale: at 1.3 and share 0.5, X is 0.65.
        var scale = Node.LocalScale;
        Tween.To(1, 0, TurnSeconds, Open).On(this).InRealTime();
        yield return Wait.RealSeconds(TurnSeconds);
        // The cell has no width at this moment, so the change of prize is not seen.
        Refresh(prize);
        Tween.To(0, 1, TurnSeconds, Open).On(this).InRealTime();
        yield return Wait.RealSeconds(TurnSeconds);

        void Open(float share) => Node.LocalScale = scale with { X = scale.Y * share };
    }

    private void ShowCount()
    {
        var isSold = haveNum >= maxNum;
        haveText.Text = $"{haveNum}/{maxNum}";
        haveText.Color = isSold ? Done : Bright;
        group.Alpha = isSold ? Sold : 1;
        clear.Active = isSold;
    }
}
