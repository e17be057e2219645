/*
 * Lets the player pick a team for a free landing place, or shows who holds a manned one and offers
 * to withdraw them. Show is the way in: it stores the squad, List rebuilds the rows, and Choose
 * marks the first team. Confirm hides the panel and raises Landed with the chosen team, or with 0
 * to withdraw. A Dummy squad brings its own pilots, listed as team 0, and cannot be confirmed.
 * NavController.instance must exist by then, since rows and star read its stage.
 */
using static Tideward.Data.DataTools;

namespace Tideward.Map;

/// <summary>Who goes ashore at a landing place: her free teams, or the crew that is already there.</summary>
public sealed class CrewPanel : Component
{
    private const int FreeText = 10011025, StandingText = 10011024, WithdrawText = 10011022;
    private const int RecommendedText = 10071002;
    private const int LandText = 10019705, WhoText = 10019706, AshoreText = 10019707;

    /// <summary>The panel is as high as its teams, of which it has room for two.</summary>
    private const float HeightWithoutTeams = 154, TeamHeight = 88, StarHeight = 6;

    private static readonly Color Enough = Color.FromHex(0x1F8A74), Weak = Color.FromHex(0xD9402B);

    private readonly List<(int Team, Button Row)> rows = [];
    private NavPlayer squad = null!;
    /// <summary>
    /// The team that Confirm will land; 0 while there is none to choose, and for a Dummy squad.
    /// </summary>
    private int chosen;

    [Part] private Label Letter = null!, Question = null!, State = null!;
    [Part] private Node Teams = null!;
    [Part] private Button teamTemplate = null!, HangarButton = null!, CloseButton = null!;
    [Part] private Node Star = null!;
    [Part] public Button ConfirmButton = null!;

    /// <summary>A team takes a place; 0 leaves it.</summary>
    public event Action<NavPlayer, int>? Landed;

    public Action ToHangar { get; set; } = () => { };

    private static ClientData Client => DataCenter.Data.ClientData;

    private static NavController Map => NavController.instance!;

    private bool IsFree => !squad.IsManned;

    public void Show(NavPlayer landing)
    {
        squad = landing;
        Node.Active = true;
        // Index 0 is A, 2 is C.
        Letter.Text = $"{(char)('A' + squad.uniqueIndex)}";
        Question.Text = GetLanguageString(IsFree ? WhoText : AshoreText);
        State.Text = GetLanguageString(IsFree ? FreeText : StandingText);
        List();
        ConfirmButton.Node.Active = !squad.Dummy;
        ConfirmButton.Node.Require<Label>("Text").Text = IsFree
            ? string.Format(GetLanguageString(LandText), Letter.Text)
            : GetLanguageString(WithdrawText);
        // Has to come after List, which sets chosen. A free place with no team to offer leaves it
        // at 0, and the button stays off; withdrawing needs no choice.
        ConfirmButton.Interactable = !IsFree || chosen > 0;
        HangarButton.OnClick = _ => ToHangar();
        CloseButton.OnClick = _ => Node.Active = false;
        ConfirmButton.OnClick = _ => Confirm();
    }

    public void Confirm()
    {
        // The same conditions that hide or disable the button, checked again because Confirm is
        // public and can be called without it.
        if (squad.Dummy || (IsFree && chosen == 0))
            return;
        // Hidden before the event is raised, so that a handler which shows the panel again is not
        // undone.
        Node.Active = false;
        Landed?.Invoke(squad, IsFree ? chosen : 0);
    }

    private void List()
    {
        rows.ForEach(row => row.Row.Node.Destroy());
        rows.Clear();
        // A pilot without StoryGirlData gets no head and adds 0 to the power.
        if (squad.Dummy)
            Add(0, squad.Pilots.Select(pilot => DatasManager.TryGet1<StoryGirlData>(pilot)).OfType<StoryGirlData>()
                .Select(pilot => (pilot.GirlID, DatasManager.TryGet1<GirlSkinData>(pilot.GirlSkin), pilot.GirlLevel)),
                squad.Pilots.Sum(pilot => DatasManager.TryGet1<StoryGirlData>(pilot)?.RecommendAbility ?? 0));
        else
            foreach (var team in OfferedTeams())
                Add(team, DataCenter.GetBattleGroupByIndex(team).Where(pilot => pilot > 0).Select(pilot =>
                    (pilot, DataTools.GetGirlSkinDataByGrilId(pilot), DataCenter.Data.Girls.GetValueOrDefault(pilot)?.Level ?? 1)),
                    DataTools.CombatEffectivenessValue(team));
        // Set before the height is worked out, which reads it. Three teams with a star give 154 +
        // 2 * 88 + 6 = 336; without any team there is still room for one.
        Star.Active = !squad.Dummy && Map.StarForPilots is not null;
        Node.Get<Box>()!.Height =
            HeightWithoutTeams + Math.Clamp(rows.Count, 1, 2) * TeamHeight + (Star.Active ? StarHeight : 0);
        Choose(rows is [var first, ..] ? first.Team : 0);
    }

    /// <summary>
    /// A place with an entry in deployDictionary offers just that team. Any other offers the teams
    /// that have pilots and do not stand at another place, so one team cannot be landed twice.
    /// </summary>
    private IEnumerable<int> OfferedTeams() => Client.deployDictionary.TryGetValue(squad.uniqueIndex, out var standing)
        ? [standing]
        : Enumerable.Range(1, DataCenter.FightingTeams)
            .Where(team => DataCenter.GetBattleGroupCountByIndex(team) > 0 && !Client.deployDictionary.ContainsValue(team));

    private void Add(int team, IEnumerable<(int Pilot, GirlSkinData? Skin, int Level)> pilots, int power)
    {
        var row = UGUITools.CloneUIGameObject(teamTemplate, Teams);
        rows.Add((team, row));
        row.OnClick = _ => Choose(team);
        row.Node.Require<Label>("TeamText").Text = team > 0 ? $"TEAM {team}" : "CREW";
        var recommended = Map.stageData.GetRecommendedPower();
        var powerText = row.Node.Require<Label>("PowerText");
        powerText.SetNumber(power, "N0");
        powerText.Color = StagePower.IsTooWeak(power, recommended) ? Weak : Enough;
        row.Node.Require<Label>("Caption").Text = GetLanguageString(RecommendedText, recommended);
        var heads = row.Node.Find("Icons")!.Children;
        foreach (var (place, head) in heads.Index())
        {
            // Past the last pilot this gives a default tuple, whose skin is null, so a team of
            // three fills three heads and hides the rest. A pilot without skin data is hidden in
            // the same way.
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
        chosen = team;
        // A crew that is already ashore is shown but never marked, since it is not a choice.
        foreach (var (each, row) in rows)
            row.Selected = each == team && IsFree;
        if (Map.StarForPilots is not { } star)
            return;
        Star.Require<Label>("taskDescTxt").Text = Map.stageData.GetStarCondition()[star];
        // Judged as if the team had already landed beside those ashore, so the mark changes with
        // each choice before anything is confirmed.
        Star.Find("finsh")!.Active = Map.MeetsStarForPilots([.. Client.deployDictionary.Values, team]);
    }
}
