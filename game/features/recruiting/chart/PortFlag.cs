/*
 * Shows a port's pilots in turn. Show builds the sorted list with one button for each pilot and
 * starts Play, which goes round the list without end. Both Play and a press on a button go through
 * SelectGirl, which writes the texts at once and leaves the picture to Change, as that has to be
 * loaded. The routines playing and changing are each stopped before they are replaced, so that two
 * of a kind don't work on the same parts.
 */
namespace Tideward.Features.Recruiting;

/// <summary>
/// The pilots who may be waiting in the chosen port: each is shown for a few seconds. Those who can't come yet follow in grey, and
/// say when they will.
/// </summary>
public sealed class PortFlag : BaseUI
{
    private const float LeaveSeconds = 0.33f;

    /// <summary>Seconds for each pilot.</summary>
    public float playGirlTime = 4;

    [Part(".")] public Box Box = null!;
    [Part(".")] private StateMachine motion = null!;
    [Stored] private PortLine line = null!;
    [Part] private Node content = null!;
    [Part] private Button preawarditem = null!;
    [Part] private Image cloth = null!, pilot = null!, camp = null!;
    [Part("pilot")] private StateMachine pilotMotion = null!;
    [Part] private Label crowd = null!, NameTxt = null!, englishNameTxt = null!, zhiyeTxt = null!, campTxt = null!;
    [Part] private IconSwitcher zhiyeicon = null!;
    [Part] private Image zhenyingIcon = null!;
    [Part] private GradePlate pinjie = null!;
    [Part] private Node away = null!;
    [Part("away/Text")] private Label awayUntil = null!;

    /// <summary>
    /// Runs parallel to pilots: the entry at an index belongs to the pilot at the same index, and
    /// SelectGirl relies on it.
    /// </summary>
    private readonly List<Button> preawarditemList = [];
    private (GirlData Pilot, string Absence)[] pilots = [];
    private Routine? playing, changing;
    private int playIndex;
    private float shownFor;

    public void Show(RecruitData port)
    {
        motion.Play("ShowPliot");
        crowd.Text = port.RecruitSecondTile;
        if (port.RecruitPrew.Length == 0)
            return;
        // Ids without data drop out. An empty absence means that the pilot can come; false sorts
        // before true and OrderBy is stable, so these go first and both groups keep the order of
        // RecruitPrew.
        pilots = [.. port.RecruitPrew.Select(id => DatasManager.Get<GirlData>(id)).OfType<GirlData>()
            .Select(pilot => (pilot, Absence.Of(pilot, port.ID))).OrderBy(each => each.Item2.Length > 0)];
        UGUITools.ClearChild(content);
        preawarditemList.Clear();
        foreach (var (index, (each, absence)) in pilots.Index())
        {
            var entry = UGUITools.CloneUIGameObject(preawarditem, content);
            entry.Node.Get<ItemFrame>()!.Grade = each.GirlQualityType.ToString();
            var portrait = entry.Node.Require<Image>("Window/portrait");
            portrait.Sprite = Game.Load<Sprite>(SkinOf(each).HeadIcon_square);
            portrait.Tint = TintOf(absence);
            entry.OnClick = _ => SelectGirl(index);
            preawarditemList.Add(entry);
        }

        playing?.Stop();
        playing = Run(Play());
    }

    public void Fold()
    {
        playing?.Stop();
        motion.Play("HidePliot");
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        // Without a picture, the next Change skips the leaving motion and its wait.
        pilot.Sprite = null;
    }

    private static GirlSkinData SkinOf(GirlData pilot) => DataTools.GetGirlSkinDataByGrilId(pilot.ID)!;

    private static Color TintOf(string absence) => absence.Length > 0 ? Absence.Faded : Color.White;

    private IEnumerator<Wait> Play()
    {
        // Needs at least one pilot, since the first is selected at once. Three pilots are shown as
        // 0, 1, 2, 0.
        for (SelectGirl(0); ; SelectGirl((playIndex + 1) % pilots.Length))
        {
            // SelectGirl sets this time back to 0, so a pilot chosen by hand also gets her full
            // time before the round goes on from her.
            while ((shownFor += Clock.Delta) < playGirlTime)
                yield return Wait.Frame;
        }
    }

    private void SelectGirl(int index)
    {
        (playIndex, shownFor) = (index, 0);
        foreach (var (place, entry) in preawarditemList.Index())
            entry.Selected = place == index;

        var (shown, absence) = pilots[index];
        away.Active = absence.Length > 0;
        awayUntil.Text = absence;
        NameTxt.Text = shown.Name;
        englishNameTxt.Text = shown.EnglishName;
        zhiyeicon.SelectIndex = (int)shown.ProfessionType;
        zhiyeTxt.Text = DatasManager.DataUtils.GetEnumString(shown.ProfessionType) ?? "";
        zhenyingIcon.Sprite = Game.Load<Sprite>($"{shown.GirlCampIcon}_big");
        campTxt.Text = DatasManager.DataUtils.GetEnumString(shown.GirlCamp) ?? "";
        pinjie.Grade = shown.GirlQualityType.ToString();
        line.Pilot = Game.Load<Sprite>($"pin_{SkinOf(shown).GirlVoice}");
        // After quick presses an earlier change could otherwise finish late and put its picture
        // over the newer one.
        changing?.Stop();
        changing = Run(Change(shown, TintOf(absence)));
    }

    private IEnumerator<Wait> Change(GirlData next, Color tint)
    {
        Sprite? picture = null;
        // Loading runs while the former pilot leaves: 0.2 seconds of it cost nothing extra, and
        // 0.5 add only about 0.17 to the 0.33 of the motion.
        Game.Load<Sprite>(SkinOf(next).Cartoon, loaded => picture = loaded);
        if (pilot.Sprite is not null)
        {
            pilotMotion.Play("pilotIn-1");
            yield return Wait.Seconds(LeaveSeconds);
        }

        while (picture is null)
            yield return Wait.Frame;
        pilot.Sprite = picture;
        pilot.Tint = tint;
        // Flag cloth and camp change here and not in SelectGirl, so that they keep to the former
        // pilot until her picture is replaced.
        cloth.Sprite = Game.Load<Sprite>($"port_flag_{next.GirlQualityType}");
        camp.Sprite = Game.Load<Sprite>($"{next.GirlCampIcon}_big");
        pilotMotion.Play("pilotIn");
    }
}
