/*
 * Lets the player pick who stands at one landing place. Show takes the place, and List builds a
 * row for the story's crew and for each team on offer, then marks one through Choose, which also
 * updates the machines, the star and the red button. Confirm closes the panel and raises Landed;
 * the panel itself doesn't change who is deployed. Deployments are read from the shared
 * deployDictionary, so the offer is only as fresh as the last Show.
 */
using static Tideward.Data.DataTools;

namespace Tideward.Map;

/// <summary>
/// Who goes ashore at a landing place: the player's free teams, or the crew that the story has sent there, which one of them may
/// relieve.
/// </summary>
public sealed class CrewPanel : Component
{
    private const int FreeText = 10011025, StandingText = 10011024, WithdrawText = 10011022;
    private const int RecommendedText = 10071902;
    private const int LandText = 10019705, WhoText = 10019706, AshoreText = 10019707;
    private const int RelieveText = 10019778, MayRelieveText = 10019779;

    /// <summary>The panel is as high as its teams, of which it has room for two; the others are scrolled to.</summary>
    private const float HeightWithoutTeams = 212, TeamHeight = 88, StarHeight = 28, MechaHeight = 76;

    private const float TeamMargin = 2;
    private const int TeamsInSight = 2;

    /// <summary>Stands for the story's crew.</summary>
    private const int Crew = 0;

    private static readonly Color Enough = Palette.Enough, Weak = Palette.Short;

    /// <summary>
    /// In the order shown, with the story's crew first if there is one. Team is 0 for that crew and
    /// from 1 upwards for the player's own.
    /// </summary>
    private readonly List<(int Team, Button Row)> rows = [];
    private NavPlayer squad = null!;

    [Part] private Label Letter = null!, Question = null!, State = null!;
    [Part] private Node Machines = null!, Nobody = null!;
    [Part] private ScrollView Teams = null!;
    [Part] private Button teamTemplate = null!, CloseButton = null!;
    [Part] private Node Star = null!;
    [Part] public Button ConfirmButton = null!, HangarButton = null!;

    /// <summary>A team takes a place; 0 leaves it.</summary>
    public event Action<NavPlayer, int>? Landed;

    public Action ToHangar { get; set; } = () => { };

    /// <summary>The number of the landing place.</summary>
    public int Landing => squad.uniqueIndex;

    private static ClientData Client => DataCenter.Data.ClientData;

    /// <summary>
    /// The panel can only be used while a NavController exists.
    /// </summary>
    private static NavController Map => NavController.instance!;

    /// <summary>The team that is marked; 0 for the story's crew.</summary>
    public int Chosen { get; private set; }

    /// <summary>The team that is marked as the panel opens next, if it is offered there; else it is the first.</summary>
    public int NextTeam { get; set; }

    /// <summary>The red button puts somebody ashore. It may also call a team back.</summary>
    public bool Lands => !IsHers && Chosen != Crew;

    /// <summary>A free place waits for one of the player's teams.</summary>
    public bool LandsOwnTeam => !squad.IsManned && rows.Count > 0;

    /// <summary>
    /// One of the player's own teams stands here. Then the red button withdraws it, whatever row is
    /// marked.
    /// </summary>
    private bool IsHers => squad.IsManned && !squad.Dummy;

    public void Show(NavPlayer landing)
    {
        squad = landing;
        Node.Active = true;
        // Has to run before the texts and buttons below, as mayRelieve counts its rows.
        List();
        // The crew itself fills one row, so a second one means that there is a team to relieve it.
        var mayRelieve = squad.Dummy && rows.Count > 1;
        // Place 0 is A, place 2 is C.
        Letter.Text = $"{(char)('A' + squad.uniqueIndex)}";
        Question.Text = GetLanguageString(mayRelieve ? MayRelieveText : squad.IsManned ? AshoreText : WhoText);
        State.Text = GetLanguageString(squad.IsManned ? StandingText : FreeText);
        // Hidden only where the story's crew stands and no team is free to relieve it.
        ConfirmButton.Node.Active = mayRelieve || !squad.Dummy;
        ConfirmButton.Node.Require<Label>("Text").Text = IsHers
            ? GetLanguageString(WithdrawText)
            : GetLanguageString(squad.Dummy ? RelieveText : LandText, Letter.Text);
        // ToHangar is looked up at the click, so it may also be set after Show.
        HangarButton.OnClick = _ => ToHangar();
        CloseButton.OnClick = _ => Node.Active = false;
        ConfirmButton.OnClick = _ => Confirm();
    }

    public void Confirm()
    {
        // The method is public and can be called without the button, so it checks for itself that
        // there is a team to land or withdraw.
        if (!IsHers && !Lands)
            return;
        // Closes before the event, so that a handler may open the panel again without having it
        // shut afterwards.
        Node.Active = false;
        Landed?.Invoke(squad, IsHers ? 0 : Chosen);
    }

    private void List()
    {
        // The old rows must be destroyed before the list forgets them, or they would stay in the
        // scroll view.
        rows.ForEach(row => row.Row.Node.Destroy());
        rows.Clear();
        if (squad.Dummy)
            Add(Crew, CrewOf(squad).Select(pilot =>
                (pilot.GirlID, DatasManager.TryGet1<GirlSkinData>(pilot.GirlSkin), pilot.GirlLevel)),
                CrewOf(squad).Sum(pilot => pilot.RecommendAbility));
        foreach (var team in OfferedTeams())
        {
            Add(team, PilotsOf(team).Select(pilot => (pilot.Id, DataTools.GetGirlSkinDataByGrilId(pilot.Id), pilot.Level)),
                DataTools.CombatEffectivenessValue(team));
        }

        // An empty list keeps the height of one row. With three teams and a star, two rows are in
        // sight, and the panel is 212 + 2 * 88 + 28 = 416 high.
        var shown = Math.Clamp(rows.Count, 1, TeamsInSight);
        Nobody.Active = rows.Count == 0;
        Machines.Active = rows.Count > 0;
        // Must be settled before Choose, which fills in the star only if it is active.
        Star.Active = rows.Exists(row => row.Team != Crew) && Map.StarForPilots is not null;
        Teams.Node.Get<Box>()!.Height = shown * TeamHeight + TeamMargin;
        Teams.Position = Vector2.UnitY;
        var strip = Machines.Get<Box>()!;
        strip.At = strip.At with { Y = MechaHeight + (Star.Active ? StarHeight : 0) };
        Node.Get<Box>()!.Height = HeightWithoutTeams + shown * TeamHeight + (Star.Active ? StarHeight : 0);
        // NextTeam counts for one opening only. If it isn't offered the first row is marked, and
        // with no rows Chosen becomes Crew, so that nothing can be landed.
        Choose(rows.Exists(row => row.Team == NextTeam) ? NextTeam : rows is [var first, ..] ? first.Team : Crew);
        NextTeam = 0;
    }

    /// <summary>
    /// Pilots without story data are left out, and those behind them move up a place; PilotsOf does
    /// the same with pilots that the player doesn't have.
    /// </summary>
    private static List<StoryGirlData> CrewOf(NavPlayer squad) =>
        [.. squad.Pilots.Select(pilot => DatasManager.TryGet1<StoryGirlData>(pilot)).OfType<StoryGirlData>()];

    private static IEnumerable<ProtoGirl> PilotsOf(int team) => DataCenter.GetBattleGroupByIndex(team)
        .Select(pilot => DataCenter.Data.Girls.GetValueOrDefault(pilot)).OfType<ProtoGirl>();

    /// <summary>
    /// A place that is already taken offers only the team that stands there. Otherwise it is each
    /// team that has a pilot and isn't deployed at another place.
    /// </summary>
    private IEnumerable<int> OfferedTeams() => Client.deployDictionary.TryGetValue(squad.uniqueIndex, out var standing)
        ? [standing]
        : Enumerable.Range(1, DataCenter.FightingTeams)
            .Where(team => PilotsOf(team).Any() && !Client.deployDictionary.ContainsValue(team));

    private void Add(int team, IEnumerable<(int Pilot, GirlSkinData? Skin, int Level)> pilots, int power)
    {
        var row = UGUITools.CloneUIGameObject(teamTemplate, Teams.Content.Node);
        rows.Add((team, row));
        row.OnClick = _ => Choose(team);
        row.Node.Require<Label>("TeamText").Text = team == Crew ? "CREW" : $"TEAM {team}";
        var recommended = Map.stageData.GetRecommendedPower();
        var powerText = row.Node.Require<Label>("PowerText");
        powerText.SetNumber(power, "N0");
        powerText.Color = StagePower.IsTooWeak(power, recommended) ? Weak : Enough;
        row.Node.Require<Label>("Caption").Text = GetLanguageString(RecommendedText, recommended);
        var heads = row.Node.Find("Icons")!.Children;
        foreach (var (place, head) in heads.Index())
        {
            // Beyond the last pilot this gives a default with a null skin, which hides the head.
            var (pilot, skin, level) = pilots.ElementAtOrDefault(place);
            head.Find("head")!.Active = skin is not null;
            if (skin is null)
                continue;
            head.Require<Image>("head/Window/icon").Sprite = Game.Load<Sprite>(skin.HeadIcon_square);
            head.Require<Label>("head/level").Text = $"LV{level}";
            head.Require<IconSwitcher>("head/Kind/profession").SelectIndex =
                (int)(DatasManager.TryGet1<GirlData>(pilot)?.ProfessionType ?? default);
        }
    }

    private void Choose(int team)
    {
        Chosen = team;
        // A single row isn't marked, as there is nothing to choose between.
        foreach (var (each, row) in rows)
            row.Selected = each == team && rows.Count > 1;
        ConfirmButton.Interactable = IsHers || team != Crew;
        ShowMachines(team);
        if (!Star.Active || Map.StarForPilots is not { } star)
            return;
        Star.Require<Label>("taskDescTxt").Text = Map.stageData.GetStarCondition()[star];
        // Judged as if the marked team were ashore already, together with those that are.
        Star.Find("finsh")!.Active = Map.MeetsStarForPilots([.. Client.deployDictionary.Values, team]);
    }

    /// <summary>Each pilot in what she wears.</summary>
    private void ShowMachines(int team)
    {
        // One of the two lists is empty, so the sum of their counts below is the number of pilots.
        List<StoryGirlData> crew = team == Crew ? CrewOf(squad) : [];
        List<ProtoGirl> pilots = team == Crew ? [] : [.. PilotsOf(team)];
        // Inactive machines are included because an earlier, smaller team may have switched them
        // off.
        foreach (var (place, machine) in Machines.GetAllBelow<EquipPreviewUI>(includeInactive: true).Index())
        {
            machine.Node.Active = place < crew.Count + pilots.Count;
            if (place < crew.Count)
                machine.Fill(crew[place]);
            else if (place < pilots.Count)
                machine.Fill(pilots[place]);
        }
    }
}
