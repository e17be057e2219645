/*
 * Lets the player choose a crew for one post and send it. Refresh binds the panel to a post and
 * has to come before a crew is chosen or set, since row and post are null until then. Taps on the
 * faces and the auto button change the list of chosen pilots, and Show then redraws slots,
 * candidates, chance, time and speaker from that list. Reply checks the choice against the post,
 * sends it to the server and raises Accepted on success, upon which BBSUI opens the post again.
 */
namespace Tideward.Features.Voyages;

/// <summary>
/// The answer to a post is the crew that is sent. It shows the chance of a great success, and when they will be back.
/// </summary>
public sealed class BBSReply : Component
{
    private const int MostCrew = 4;
    private const int LevelMissingText = 10011472, LevelMetText = 10011473;
    private const int TakenText = 10010837, TooFewText = 10010838, NobodyText = 10010839, NoBoatText = 10011470;
    private const int NoLevelText = 10011471, NobodyReadyText = 10011475, NoCrewText = 10011476;
    private const int Good = 60, Fair = 45;

    private static readonly Color Green = new(0.34f, 0.96f, 0.4f), Red = new(0.96f, 0.34f, 0.34f);

    [Part] public Button btn_reply = null!, btn_auto = null!;
    [Part] private Label replyMsg = null!, successText = null!, needTime = null!, limitLevel = null!, wanted = null!;
    [Part] private Meter chance = null!;
    [Part] private PilotPicture speaker = null!;
    [Part] private Node slots = null!, cloneParent = null!, empty = null!;
    [Part] private CrewFace cloneGirl = null!;
    [Part] private SkillTip tip = null!;

    /// <summary>
    /// The order matters: the first pilot is the speaker, the numbers on the faces follow the
    /// positions, and the slots are filled from the front.
    /// </summary>
    private readonly List<ProtoGirl> chosen = [];
    private ExpeditionMissionData row = null!;
    private ProtoExpeditionMission post = null!;

    /// <summary>The crew is on its way.</summary>
    public event Action<ExpeditionMissionData>? Accepted;

    /// <summary>The chosen pilots, by their ids.</summary>
    public IReadOnlyList<int> Crew
    {
        get => [.. chosen.Select(pilot => pilot.Id)];
        set
        {
            // Ids whose pilots are no longer free are dropped without a word, so a restored crew
            // can be smaller than the one that was saved.
            var free = Crews.Free();
            chosen.Clear();
            chosen.AddRange(value.Select(id => free.Find(pilot => pilot.Id == id)).OfType<ProtoGirl>());
            Show();
        }
    }

    /// <summary>Whether everybody who is needed has been chosen.</summary>
    public bool GetBtnReplyEnable() => chosen.Count > 0 && chosen.Count >= row.NeedRoleNum;

    public void Refresh(ExpeditionMissionData mission, ProtoExpeditionMission record)
    {
        (row, post) = (mission, record);
        // A crew chosen for the last post must not carry over, as its pilots may not fit this one.
        // Whoever wants to keep a choice sets Crew after this call.
        chosen.Clear();
        tip.Node.Active = false;
        replyMsg.Text = PostTexts.Conversation(row.StartMissionReviews).FirstOrDefault(said => said.IsHers).Words ?? "";
        Show();
    }

    protected override void OnCreate()
    {
        // The template stays hidden; ShowList switches on the copies it needs.
        cloneGirl.Node.Active = false;
        btn_auto.OnClick = _ => AutoSelect();
        btn_reply.OnClick = _ => Reply();
    }

    private void Show()
    {
        ShowSlots();
        ShowList();
        var tech = DataCenter.Data.protoTechTree;
        var percent = VoyageOdds.Chance(row, chosen, tech);
        successText.Text = $"{percent}%";
        // The arms are tried from the top: 60 is green, 59 white, 44 red. A negative number
        // reaches the last arm; the meter is then held at 0, while the label shows the number as
        // it is.
        var (color, mood) = percent switch
        {
            >= Good => (Green, Mood.Joy),
            >= Fair => (Color.White, Mood.Smile),
            >= 0 => (Red, chosen.Count > 0 ? Mood.Worry : Mood.Calm),
            _ => (Color.White, Mood.Calm),
        };
        successText.Color = color;
        chance.GlideTo(Math.Clamp(percent / 100f, 0, 1));
        needTime.Text = DataTools.GetExpeditionTime(VoyageOdds.Seconds(row, chosen, tech), 0);
        // One pilot at the level is enough for the whole crew. Reply applies the same rule when it
        // refuses a crew whose pilots are all below it.
        limitLevel.Text = DataTools.GetLanguageString(
            chosen.Exists(pilot => pilot.Level >= row.LevelLimit) ? LevelMetText : LevelMissingText, row.LevelLimit);

        // The first chosen pilot says the line.
        var captain = chosen.FirstOrDefault()?.Id ?? DataCenter.Data.User.BgGirlId;
        speaker.Show(DataTools.GetGirlSkinDataByGrilId(captain), mood);
    }

    /// <summary>Places for the professions that are asked for come first.</summary>
    private void ShowSlots()
    {
        // Works on a copy from which seated pilots are taken, so that nobody fills two places.
        // With ProfessionLimit [2], two places and a crew of A (profession 1) and B (profession
        // 2), the first slot passes over A and takes B; the second has no limit (-1) and takes A.
        var left = chosen.ToList();
        wanted.Text = string.Join(
            "　", row.ProfessionLimit.Select(limit => DatasManager.DataUtils.GetEnumString((ProfessionType)limit)));
        wanted.Node.Active = row.ProfessionLimit.Length > 0;
        foreach (var (index, slot) in slots.GetAllBelow<CrewFace>(includeInactive: true).Index())
        {
            slot.Node.Active = index < row.NeedRoleNum;
            var limit = index < row.ProfessionLimit.Length ? row.ProfessionLimit[index] : -1;
            var pilot = left.Find(each => limit < 0 || VoyageOdds.ProfessionOf(each) == limit);
            if (pilot is not null)
                left.Remove(pilot);
            // Skills are counted with the chosen crew as partners, whereas the list below counts
            // what could help among all free pilots.
            slot.Show(pilot, limit, pilot is null ? 0 : VoyageOdds.Skills(row, pilot, chosen));
            slot.button.OnSwitch = _ => tip.Toggle(row, pilot, slot, chosen);
        }
    }

    /// <summary>Says at once what somebody who was just chosen is good for.</summary>
    private void ShowTipOf(ProtoGirl pilot)
    {
        // Relies on Show having refilled the slots. A pilot who was just taken out sits in none of
        // them, and gets no tip.
        var place = slots.GetAllBelow<CrewFace>().FirstOrDefault(slot => slot.Pilot == pilot);
        if (place is not null)
            tip.Show(row, pilot, place, chosen);
    }

    private void ShowList()
    {
        var all = Crews.Free();
        var missing = row.ProfessionLimit.ToList();
        // Remove takes out one entry per pilot: if profession 1 is asked for twice and one such
        // pilot is chosen, it still counts as missing once.
        chosen.ForEach(pilot => missing.Remove(VoyageOdds.ProfessionOf(pilot)));
        // Chosen pilots have their positions 0, 1, 2 as keys and all others share MostCrew, which
        // must stay above those positions to keep the chosen in front. A profession still missing,
        // then skills, then level decide among the rest.
        var free = all
            .OrderBy(pilot => chosen.Contains(pilot) ? chosen.IndexOf(pilot) : MostCrew)
            .ThenByDescending(pilot => missing.Contains(VoyageOdds.ProfessionOf(pilot)))
            .ThenByDescending(pilot => HelpOf(pilot, all))
            .ThenByDescending(pilot => pilot.Level)
            .ToList();
        empty.Active = free.Count == 0;
        // Cells are kept between calls: missing ones are cloned and surplus ones hidden. The
        // template is left out, or it would be filled like a pilot's cell.
        var cells = cloneParent.GetAllBelow<CrewFace>(includeInactive: true).Where(cell => cell != cloneGirl).ToList();
        while (cells.Count < free.Count)
            cells.Add(UGUITools.CloneUIGameObject(cloneGirl, cloneParent));
        foreach (var (index, cell) in cells.Index())
        {
            cell.Node.Active = index < free.Count;
            if (!cell.Node.Active)
                continue;
            var pilot = free[index];
            cell.Show(pilot, limit: -1, HelpOf(pilot, all));
            // Must follow Show, which switches the number off. IndexOf gives -1 for a pilot who
            // isn't chosen, hence 0, which means no number.
            cell.Order = chosen.IndexOf(pilot) + 1;
            // Chosen pilots are not dimmed even when the crew is full.
            cell.IsBlocked = !chosen.Contains(pilot) && !VoyageOdds.HasPlaceFor(row, chosen, pilot);
            cell.button.OnSwitch = _ => Select(pilot);
        }
    }

    /// <summary>How many of the pilot's skills could help. Whoever goes alone finds no partner.</summary>
    private int HelpOf(ProtoGirl pilot, List<ProtoGirl> free) =>
        VoyageOdds.Skills(row, pilot, row.NeedRoleNum > 1 ? free : [pilot]);

    private void Select(ProtoGirl? pilot)
    {
        if (pilot is null)
            return;
        tip.Node.Active = false;
        // Remove is true if she was chosen, and the tap then ends there. Otherwise she joins if
        // there is a place; with none, the crew stays as it is.
        if (!chosen.Remove(pilot) && VoyageOdds.HasPlaceFor(row, chosen, pilot))
            chosen.Add(pilot);
        Show();
        ShowTipOf(pilot);
    }

    private void AutoSelect()
    {
        new FunnelStep("131_Tutorial_Select_Entrust_Auto", Guide: 24, Step: 6).Report();
        chosen.Clear();
        tip.Node.Active = false;
        // One pass from the best pilot down, in which HasPlaceFor sees the crew grow; nobody is
        // exchanged later. Pilots with the level come first, so that the crew meets the limit if
        // one of them fits.
        var free = Crews.Free();
        foreach (var pilot in free
            .OrderByDescending(pilot => pilot.Level >= row.LevelLimit)
            .ThenByDescending(pilot => HelpOf(pilot, free))
            .ThenByDescending(pilot => pilot.Level))
        {
            if (VoyageOdds.HasPlaceFor(row, chosen, pilot))
                chosen.Add(pilot);
        }

        Show();
    }

    private void Reply()
    {
        var boats = DataTools.GetExpeditionQueue();
        // The first check that fails picks the message, and the request goes out when none does.
        // For a crew that is too small, HasCrew first tells whether the free pilots could fill the
        // post at all.
        if (post.MissionStatus != ExpeditionMissionStatus.NoAccept)
            UGUITools.Tell(TakenText);
        else if (chosen.Count < row.NeedRoleNum)
            UGUITools.Tell(
                !VoyageOdds.HasCrew(row, Crews.Free()) ? WhyNoCrew() : chosen.Count == 0 ? NobodyText : TooFewText, row.LevelLimit);
        else if (Crews.Out >= boats)
            UGUITools.Tell(NoBoatText, boats);
        else if (chosen.TrueForAll(pilot => pilot.Level < row.LevelLimit))
            UGUITools.Tell(Crews.Free().Exists(IsReady) ? NoLevelText : WhyNoCrew(), row.LevelLimit);
        else
            ServerManager.AccetpExpeditionMission(row.ID, [.. chosen.Select(pilot => pilot.WidgetGroupId)]).successAction = _ =>
                Accepted?.Invoke(row);

        // Who has the level may be in a team or at work, and can be called back. A voyage can't be cut short for another.
        int WhyNoCrew() => DataCenter.Data.Girls.Values.Any(pilot =>
            IsReady(pilot) && WidgetGroupTools.GetWidgetGroup(pilot) is { IsExpedition: false }) ? NoCrewText : NobodyReadyText;

        // Asks with an empty crew, so that the pilots already chosen don't take her place.
        bool IsReady(ProtoGirl pilot) => pilot.Level >= row.LevelLimit && VoyageOdds.HasPlaceFor(row, [], pilot);
    }
}
