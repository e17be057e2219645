/*
 * Shows a rest room as a list of beds and says how much energy an hour of sleep brings. Refresh
 * makes a Bed for each place and the list hands it to a RestCell, which shows a pilot, a free
 * place or a locked one. Pressing an unlocked cell presses btnPost, as StepOn does, so the crew
 * list is opened from a single handler.
 */
namespace Tideward.Features.Harbour;

/// <summary>Where pilots sleep: a bed for each, with the time until she is fresh.</summary>
public sealed class BaseCarRestRoomUI : RoomPanel
{
    private const int PeopleText = 10013241, AnHourText = 10013192, EnergyText = 10013193;
    private const int MinutesInHour = 60;

    [Part] public Button btnPost = null!;
    [Part] public LoopList loopList = null!;
    [Part] private Label restNumText = null!, ItemText = null!, motto = null!;

    public override void Refresh()
    {
        var (room, level) = (Room!, Room!.LevelRow()!);
        var staff = room.Staff();
        restNumText.Text = $"{staff.Count}/{level.GirlNumLimit}{DataTools.GetLanguageString(PeopleText)}";
        // The gain is worked out for each pilot and the highest is shown. Max throws on an empty
        // sequence of numbers, so a room without a crew falls back to the level's own rate.
        var gain = staff.Select(pilot => BaseRules.RestGain(level, room.Row()!, staff, pilot, pilot.Energy))
            .DefaultIfEmpty(level.EnergyChange).Max();
        // EffectCycle counts as minutes here: a gain of 5 in a cycle of 10 gives 5 * 60 / 10 = 30
        // an hour.
        var anHour = gain * MinutesInHour / level.EffectCycle;
        ItemText.Text = $"{DataTools.GetLanguageString(AnHourText)}{anHour}{DataTools.GetLanguageString(EnergyText)}";
        motto.Text = BaseCarManager.DescriptionOf(room).Text;
        // With two pilots, room for three at this level and five places in the list, beds 0 and 1
        // are taken, 2 is free and 3 and 4 are locked.
        loopList.data = Enumerable.Range(0, BaseCarManager.GetGirlNumLimitByRoompos(Pos))
            .Select(bed => new Bed(bed, bed < staff.Count ? staff[bed] : null, bed < level.GirlNumLimit)).ToList();
    }

    public override void StepOn() => btnPost.Press();

    protected override void OnCreate()
    {
        btnPost.OnClick = _ => ui.GirlsExchangeUI.Show(Room!);
        loopList.DataChangeCallback = (cell, bed) => cell.Get<RestCell>()!.Show((Bed)bed, Room!, btnPost.Press);
    }
}

/// <summary>
/// The places of a rest room from 0, with the pilots who have them, and whether the room is already large enough for them.
/// </summary>
internal sealed record Bed(int Place, ProtoGirl? Pilot, bool IsOpen);

public sealed class RestCell : Component
{
    private const int LevelText = 10013242, OpensText = 10021700, RestedText = 10070227;

    [Part(".")] private Button button = null!;
    [Part] private Node girlshow = null!, add = null!, unlock = null!;
    [Part] private Meter energy = null!;
    [Part] private Image portrait = null!;
    [Part] private Label pilotName = null!, count = null!;
    [Part] private BaseCarTimeCount remainTime = null!;
    [Part("unlock/words")] private Label words = null!;

    internal void Show(Bed bed, ProtoMCVRoom room, Action post)
    {
        // Exactly one of the three nodes is active. A pilot comes first: if she has a bed beyond
        // the level's limit, she is shown and the bed doesn't count as locked.
        girlshow.Active = bed.Pilot is not null;
        add.Active = bed is { Pilot: null, IsOpen: true };
        unlock.Active = bed is { Pilot: null, IsOpen: false };
        button.Interactable = !unlock.Active;
        button.OnClick = _ => post();
        if (unlock.Active)
        {
            // Places count from 0 but the lookup takes a number of pilots, so the bed at place 3
            // asks for the level that allows 4.
            var level = BaseCarManager.GetUnLockLevelByGirlCount(room.RoomPos, bed.Place + 1);
            words.Text = $"{DataTools.GetLanguageString(LevelText)}{level}{DataTools.GetLanguageString(OpensText)}";
        }

        if (bed.Pilot is not { } pilot)
            return;
        portrait.ShowHead(pilot);
        pilotName.Text = DatasManager.Get<GirlData>(pilot.Id)!.Name;
        count.Text = $"{pilot.Energy}/{pilot.EnergyLimit()}";
        energy.Value = (float)pilot.Energy / pilot.EnergyLimit();
        // The time only runs down while the room works; otherwise it stands still, since she isn't
        // getting closer to being rested. Nothing left, or less, shows the text for a rested pilot
        // instead.
        var left = BaseCarManager.RestOf(pilot, room);
        if (left <= TimeSpan.Zero)
            remainTime.SetStaticText(DataTools.GetLanguageString(RestedText));
        else if (room.ProduceStatus == (int)EBaseCarRoomProduceStatus.eWork)
            remainTime.StartCountDown(left);
        else
            remainTime.SetStaticTime(left);
    }
}
