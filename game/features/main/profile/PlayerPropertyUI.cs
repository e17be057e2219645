/*
 * Fills the player's card from the local data whenever RefreshData runs, and wires its buttons
 * once in OnCreate. RefreshData writes the head of the card itself, then leaves the two collection
 * bars, the standing and the battle figures to helpers. Most of these end in Show, which finds a
 * fact by the name of its node. The pop-ups for title and name get a close handler that refreshes
 * the page, so what was changed there appears on the card.
 */
namespace Tideward.Features.Main;

/// <summary>The player's card: name, title, id and record.</summary>
public sealed class PlayerPropertyUI : BaseUI
{
    private const int NoGuildText = 10010334;
    private const int NotYetText = 10010712;
    private const int CopiedText = 10010713;
    private const int DatePattern = 10010714;
    private const int ShareText = 10011719;
    private const int StoryText = 10019182;

    [Part] private Button btn_Back = null!, titleBtn = null!, nameBtn = null!, IdBtn = null!, btn_Share = null!;
    [Part] private Button btn_libao = null!, btn_changeGirl = null!, guideBtn = null!, birthDayBtn = null!, FriendBtn = null!;
    [Part] private Label NameTxt = null!, titleTxt = null!, IdTxt = null!, levelTxt = null!;
    [Part] private Label equipValue = null!, roleValue = null!;
    [Part] private Meter levelslider = null!, equipslider = null!, roleslider = null!;
    [Part] private ToggleGroupHandler tabs = null!;
    [Part] private EnableSwitch sheets = null!;
    [Part] private PilotPicture Pliot = null!;
    [Part] private Image titleicon = null!;
    [Part] private Node facts = null!;
    [Part("btn_libao/huangdian")] private Node newBackground = null!;
    [Part("titleBtn/newTitle")] private Node newTitle = null!;
    [Part("btn_changeGirl/padlock")] private Node pilotsLocked = null!;
    [Stored] private string[] tabNames = [];

    private static ProtoPlayer Player => DataCenter.Data.User;

    /// <summary>
    /// Adds up the statistics from SSRPilots through NPilots, so it depends on the order of
    /// DisplayType: a value placed between the two is counted as well.
    /// </summary>
    private static int Pilots => Sum(DisplayType.SSRPilots, DisplayType.NPilots);

    /// <summary>As the album counts them, which has no sheet for charms.</summary>
    private static int Pieces => DataTools.GetSuitWidgetGetedCount(WidgetCamp.None);

    public override void RefreshData(object? data)
    {
        NameTxt.Text = Player.Name;
        IdTxt.Text = $"ID {Player.UserId}";
        // Titles count from 1 here, so a player whose title is 0 is shown with the first one.
        titleTxt.Text = DatasManager.Get<BountyLevelData>(Math.Max(Player.PlayerTitle, 1))?.BoutyTitle ?? "";
        levelTxt.Text = $"LV.{Player.Level}";
        levelslider.Value = Player.GetExpShare();
        Pliot.Show(DataTools.GetGirlSkinDataByGrilId(Player.BgGirlId), Mood.Smile);
        newBackground.Active = DataTools.CheckBackGroundNew();
        newTitle.Active = SelectPlayerTitleUI.HasNews;
        pilotsLocked.Active = !DataTools.CheckButtonOpen(ButtonOpenType.Pilot);

        ShowCollection(equipslider, equipValue, Pieces, "部件数量上限");
        ShowCollection(roleslider, roleValue, Pilots, "机师数量上限");
        ShowStanding();
        ShowFigures();
        // Set before the tabs are registered, so that a tab chosen during registration already
        // switches its sheet.
        tabs.action = tab => sheets.SetActive(tab);
        tabs.RegisterButton(tabNames);
    }

    protected override void OnCreate()
    {
        btn_Back.OnClick = _ => page!.StepBack();
        titleBtn.OnClick = _ => OLUIPage.ShowPage<SelectPlayerTitlePage>(initCallBack: RefreshWhenClosed);
        nameBtn.OnClick = _ => OLUIPage.ShowPage<RenamePage>(initCallBack: RefreshWhenClosed);
        btn_libao.OnClick = _ => OLUIPage.ShowPage<ChangeBackgroundPage>();
        // The door decides whether the page opens; the padlock set in RefreshData asks about the
        // same ButtonOpenType.
        btn_changeGirl.OnClick = _ => Doors.Open(
            ButtonOpenType.Pilot, () => OLUIPage.ShowPage<CharacterPage>(CharacterPage.ChangePilot));
        btn_Share.OnClick = _ => UGUITools.ShowFloatWords(DataTools.GetLanguageString(ShareText));
        FriendBtn.OnClick = _ => Doors.Open(ButtonOpenType.Friend);
        guideBtn.OnClick = birthDayBtn.OnClick = _ => UGUITools.Tell(NotYetText);
        IdBtn.OnClick = _ =>
        {
            Clipboard.Text = $"{Player.UserId}";
            UGUITools.ShowFloatWords(DataTools.GetLanguageString(CopiedText));
        };
    }

    private static int Sum(DisplayType first, DisplayType last) =>
        Enumerable.Range((int)first, last - first + 1).Sum(statistic => DataTools.GetPlayerInfoCount((DisplayType)statistic));

    /// <summary>The share that is won of all stages of these kinds.</summary>
    private static float GetStoreProgress(params SceneType[] kinds)
    {
        var story = DatasManager.Gets<StageData>().Where(stage => kinds.Contains(stage.SceneType)).ToList();
        // With 3 of 12 stages won this is 0.25. The cast keeps the division from being cut to a
        // whole number, and Math.Max makes it 0 instead of a division by zero when no stage is of
        // these kinds.
        return (float)story.Count(stage => DataTools.JudgeStageComplate(stage.ID)) / Math.Max(story.Count, 1);
    }

    private static void ShowCollection(Meter bar, Label text, int owned, string totalKey)
    {
        var share = owned / DataTools.GetSystemData<float>(totalKey);
        bar.Value = share;
        // The point opens a smaller size that lasts to the end: a share of 0.1234 becomes 12.34%
        // and then 12<size=14>.34%</size>. The closing tag relies on that point being there.
        text.Text = $"{share * 100:0.00}%".Replace(".", "<size=14>.") + "</size>";
    }

    /// <summary>
    /// Passed as the pop-up's initCallBack, which hands over the page whose closing is to be
    /// awaited.
    /// </summary>
    private void RefreshWhenClosed(OLUIPage popUp) => popUp.closeHandler = () => page!.Refresh();

    private void ShowStanding()
    {
        // The highest ID counts as the rank, with titles that come from items left out. Without
        // such a title rank is null: the text stays blank, and the icon keeps its present sprite
        // if none can be loaded.
        var rank = DataTools.GetCurrentBountyList()
            .Where(title => title.TitleType != TitleType.ItemTitle)
            .MaxBy(title => title.ID);
        titleicon.Sprite = Game.Load<Sprite>(rank?.TitleImage ?? "") ?? titleicon.Sprite;
        Show("rank", rank?.BoutyTitle);
        Show("bounty", DataTools.GetBountsValue());
        Show("birthDayBtn", Player.BirthDay.ToString(DataTools.GetLanguageString(DatePattern)));
        Show("guideBtn", DataTools.GetLanguageString(NoGuildText));
        // The dictionary can hold entries of other kinds, so only those marked as Friend count
        // towards the limit.
        Show("FriendBtn", $"{DataCenter.Data.protoFriends.Values.Count(friend => friend.FriendType == FriendTypes.Friend)}"
            + $"/{FriendPageUI.FriendMaxNum}");
        // The text takes two shares: the main story alone, then the main story together with
        // unlock missions and character stories.
        Show("story", DataTools.GetLanguageString(
            StoryText, GetStoreProgress(SceneType.StoryMission), GetStoreProgress(
                SceneType.StoryMission, SceneType.AreaUnlockMission, SceneType.UnlockMission, SceneType.CharacterStory)));
        Show("areas", $"{DataCenter.Data.areas.Count}/{DatasManager.Gets<AreaData>().Length}");
        Show("furthest", DataTools.GetMaxStage(isComplete: true)?.Title ?? "—");
    }

    private void ShowFigures()
    {
        Show("missions", DataTools.GetPlayerInfoCount(DisplayType.MissionsCompleted));
        Show("urgent", DataTools.GetPlayerInfoCount(DisplayType.UrgentMissionsCompleted));
        Show("enemies", DataTools.GetPlayerInfoCount(DisplayType.EnemiesKilled));
        Show("battleDamage", DataTools.GetPlayerInfoCount(DisplayType.HighestDamageInBattle));
        Show("stageDamage", DataTools.GetPlayerInfoCount(DisplayType.HighestDamageInCampaign));
        Show("skills", DataTools.GetPlayerInfoCount(DisplayType.SkillsCast));
        Show("pieces", Pieces);
        Show("weapons", Sum(DisplayType.BulwarkWeaponsCollected, DisplayType.LauncherWeapons));
        Show("pilots", Pilots);
        Show("bestPilots", DataTools.GetPlayerInfoCount(DisplayType.SSRPilots));
    }

    /// <summary>
    /// The fact must be the name of a node under facts that holds an lbl_Value label. A null value
    /// is written as blank text.
    /// </summary>
    private void Show(string fact, object? value) => facts.Find(fact)!.Require<Label>("lbl_Value").Text = $"{value}";
}
