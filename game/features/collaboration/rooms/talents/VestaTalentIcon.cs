/*
 * Draws one talent as a pot and answers a tap on it. Refresh derives three facts, whether the
 * talent is open, its level and whether a next level exists, and sets the lock, title, sprite and
 * animation from them. A tap on an open talent shows the pop-up with its details; on a closed one
 * Objection finds the reason, which floats up as a warning.
 */
using static Tideward.Data.DataTools;

namespace Tideward.Features.Collaboration;

/// <summary>A talent as a pot: a seed until it is learned, then a flower, and at last fruit.</summary>
public sealed class VestaTalentIcon : Component
{
    private const int RoomTooLowText = 10014125, EarlierFirstText = 10014126;
    private const float WordSpeed = 0.5f;

    private static readonly Color Warning = Palette.ShortOnDark;
    private static readonly Color Open = Color.White, Closed = Palette.TextOnDarkSoft;

    [Part(".")] private Button btn = null!;
    [Part(".")] private StateMachine animator = null!;
    [Part] private Image icon = null!;
    [Part] private Label talentNameText = null!, talentLevelText = null!;
    [Part] private Node lockImg = null!, blackImg = null!, title = null!;

    public void Refresh(MCVTechTreeData talent)
    {
        Node.Name = $"Talent{talent.ID}";
        var (isOpen, level, isTop) = (CheckTalentUnlock(talent), talent.GetCurrentLevel(), talent.NextLevel() is null);
        lockImg.Active = blackImg.Active = !isOpen;
        // The title marks a talent that has grown. Open at level 0 with a level to come: no title,
        // the lock sprite and "Shine". Level 2 with more to come: "LV.2". Nothing to come:
        // "LV.MAX".
        title.Active = isOpen && (level > 0 || isTop);
        talentNameText.Text = talent.Name;
        talentNameText.Color = isOpen ? Open : Closed;
        talentLevelText.Text = !title.Active ? "" : isTop ? "LV.MAX" : $"LV.{level}";
        icon.Sprite = Game.Load<Sprite>(!title.Active ? "VestaTalentIconLock" : isTop ? "VestaTalentIcon2" : "VestaTalentIcon1");
        animator.Play(isOpen && !title.Active ? "Shine" : "Rest");
        // The handler keeps isOpen from this drawing, so a talent that opens later needs another
        // Refresh. The objection is worked out at the tap.
        btn.OnClick = _ =>
        {
            if (isOpen)
                OLUIPage.ShowPage<VestaTalentActivityAlertPage>(talent);
            else if (Objection(talent) is { Length: > 0 } objection)
                UGUITools.ShowFloatWords(objection, Warning, speed: WordSpeed, refusal: InterfaceSound.Locked);
        };
    }

    /// <summary>Once the server has opened it, the tree holds it, learned or not.</summary>
    private static bool CheckTalentUnlock(MCVTechTreeData talent) =>
        DataCenter.Data.protoTechTree?.TechDic.ContainsKey(talent.ID) == true;

    /// <summary>
    /// Gives one reason, the room level before the earlier talents, or an empty text, on which the
    /// tap shows nothing.
    /// </summary>
    private static string Objection(MCVTechTreeData talent)
    {
        if (talent.NextLevel() is { } first && VestaTechTaskUI.Room.Level < first.VestaTechLevel)
            return GetLanguageString(RoomTooLowText) + first.VestaTechLevel;
        // PreTech is read as goods, with the id as the talent and the count as the level it must
        // have reached. Ids without a row are passed over.
        return Goods.In(talent.PreTech)
            .Select(need => (Row: DatasManager.TryGet1<MCVTechTreeData>(need.Id), Level: need.Count))
            .Where(need => need.Row is not null && need.Row.GetCurrentLevel() < need.Level)
            .Select(need => GetLanguageString(EarlierFirstText, need.Row!.Name, need.Level))
            .FirstOrDefault("");
    }
}
