/*
 * Shows the week's wins as a number and a bar, and marks which buffs they have already earned.
 * Show reads both from the map and does all the work, so it must be called again when the wins
 * change. The tip button lists the same buffs in words.
 */
using static Tideward.Data.DataTools;

namespace Tideward.Features.Weekly;

/// <summary>The wins of this week, and what they bring to all further fights at the table.</summary>
public sealed class WeeklyBuffBar : Component
{
    private const int Most = 10;
    private const int WonText = 10012011, TipText = 10060119, LineText = 10060120, EndText = 10060121;

    private static readonly Color Had = Palette.Buoy, Ahead = Color.FromHex(0x5B6584);
    private static readonly Color Pale = Color.FromHex(0xC8D0E0);

    [Part] private Label countText = null!, countCaption = null!;
    [Part] private Meter progressImage = null!;
    [Part] private Node[] buffs = [];
    [Part] private Button buffTipButton = null!;

    public void Show(WeeklyMapData map)
    {
        var (wins, rows) = (map.GetWins(), map.GetBuffs());
        countText.SetNumber(wins);
        countCaption.Text = GetLanguageString(WonText).Trim();
        // Without the cast this would be a division of whole numbers: 4 wins of 10 give 0.4, not
        // 0.
        progressImage.Value = (float)wins / Most;
        foreach (var (index, mark) in buffs.Index())
        {
            mark.Active = index < rows.Count;
            if (index >= rows.Count)
                continue;
            // The threshold itself counts, so a buff that needs 3 wins is lit from the third win
            // on.
            var (buff, isHad) = (rows[index], rows[index].ChallengeNum <= wins);
            mark.Require<Image>("disc").Color = isHad ? Had : Ahead;
            var icon = mark.Require<Image>("icon");
            icon.Sprite = Game.Load<Sprite>(DatasManager.Get<BuffData>(buff.BuffID[0])!.BuffIcon);
            icon.Color = isHad ? Palette.Ink : Pale;
            mark.Require<Label>("wins").Text = $"{buff.ChallengeNum}";
        }

        // Assigned anew by each Show, so that the tip speaks of the rows of the map shown last.
        buffTipButton.OnClick = _ => UGUITools.Tell(string.Join('\n',
        [
            GetLanguageString(TipText),
            .. rows.Select(buff => GetLanguageString(LineText, buff.ChallengeNum, buff.BuffName)),
            GetLanguageString(EndText),
        ]), refusal: PressSound.None);
    }
}
