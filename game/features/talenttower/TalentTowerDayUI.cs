using Tideward.Features.Garage;
using static Tideward.Data.DataTools;

namespace Tideward.Features.TalentTower;

/// <summary>What the tower of the day asks and gives, the choice of a depth, and the way up.</summary>
public sealed class TalentTowerDayUI : Component
{
    private const int DeepText = 10014072, BannedText = 17289, EnterText = 10060201, ClimbText = 10060126, FloorText = 10060202;
    private const int PowerText = 10060203;
    private const int AskText = 10014084, TicketText = 10014086;
    private const int NoTicketText = 10014089, NoTicketEnd = 10014090;
    private const int HelpText = 10060118, LeaveText = 10014091, TomorrowText = 10014092;

    /// <summary>The share of a team's power up to which a last floor suits it: its wounds climb along.</summary>
    private const float Fitting = 0.8f;

    [Part] public Button btn_StartBattle = null!;
    [Part] public TalentTowerDepth[] depthToggleTools = [];
    [Part] private Button btn_Retreat = null!, btn_Help = null!;
    [Part] private Image titleBgImg = null!;
    [Part] private Label towerNameTxt = null!, titleTxt = null!, towerDescTxt = null!, dailogTxt = null!;
    [Part] private Label BanDescTxt = null!, limitTxt = null!, timeTxt = null!, ticketNum = null!;
    [Part] private IconSwitcher banOccupation = null!;
    [Part] private Node battleModular = null!, selectDepthModular = null!;
    [Part] private Label startText = null!, Stage = null!, itemName = null!, itemDesc = null!;
    [Part] private EnemyPreviewUI enemyRaw = null!;
    [Part] private BackPackCell newItemRaw = null!;

    private TalentTowerUI talentTowerUI = null!;
    private TalentTowerData towerData = null!;
    private ProtoTalentTower run = new();
    private DateTime today;
    private int selectDifficulty;

    /// <summary>The tries that are left today.</summary>
    public static int GetChallengeTimes() => Math.Max(0, SaltTower.FreeTries - DataCenter.Data.protoTalentPlayer.ChallengeTimes);

    /// <summary>Null in the tower, where the depth is what it is.</summary>
    public (int Tower, int Depth)? Choice => run.IsClimbed || selectDifficulty == 0 ? null : (towerData.ID, selectDifficulty);

    private int SelectTier => run.IsClimbed ? run.CurTier : 1;

    public void ChooseAgain((int Tower, int Depth) choice)
    {
        if (run.IsClimbed || choice.Tower != towerData.ID || !run.IsOpen(choice.Depth))
            return;
        selectDifficulty = choice.Depth;
        ParseServerData();
    }

    public void Refrush(TalentTowerUI host, int towerID)
    {
        (talentTowerUI, today) = (host, DataTools.GetToday().Date);
        towerData = DatasManager.Get<TalentTowerData>(towerID)!;
        ShowTower();
        selectDifficulty = Suitable(RecordOf(towerID));
        ParseServerData();
    }

    protected override void OnCreate()
    {
        btn_StartBattle.OnClick = _ => StartBattle();
        btn_Retreat.OnClick = _ => ResetDepth();
        btn_Help.OnClick = _ => HelpButton.Show(HelpText);
        foreach (var (index, depth) in depthToggleTools.Index())
            depth.button.OnSwitch = _ => SwitchDepthToggle(index + 1);
    }

    protected override void OnStep()
    {
        var left = today.AddDays(1) - DataTools.GetToday();
        timeTxt.Text = (left > TimeSpan.Zero ? left : TimeSpan.Zero).ToString(@"hh\:mm\:ss");
    }

    private static ProtoTalentTower RecordOf(int tower) =>
        DataCenter.Data.protoTalentTowerDic.GetValueOrDefault(tower) ?? new() { Id = tower, MaxDifficulty = 1 };

    /// <summary>
    /// The deepest that is open and that those who would go can climb to the top, or the first: a try is gone as soon as they are in.
    /// </summary>
    private static int Suitable(ProtoTalentTower tower)
    {
        var power = Fitting * PowerOf(tower);
        return Enumerable.Range(1, SaltTower.Depths).LastOrDefault(
            depth => tower.IsOpen(depth) && PowerOf(tower.Id, depth) <= power, defaultValue: 1);
    }

    /// <summary>That of those who climb it, or would. Not everybody of her first team is let in each day.</summary>
    private static int PowerOf(ProtoTalentTower tower) =>
        DataTools.CombatEffectivenessValue(tower.CurGirls.Values.SelectMany(team => team.Girls));

    /// <summary>What the last floor of a depth asks for.</summary>
    private static int PowerOf(int tower, int depth) =>
        DatasManager.Get<StageData>(SaltTower.FloorsOf(tower, depth)[^1].StageId)!.GetRecommendedPower();

    private static string Say(int text) => GetLanguageString(text);

    private static string Read(string text) => LanguageTools.GetTextByID(text);

    private void ShowTower()
    {
        (towerNameTxt.Text, titleTxt.Text) = (Read(towerData.TowerName), towerData.Name);
        (towerDescTxt.Text, limitTxt.Text) = (Read(towerData.TowerDesc2), Read(towerData.TowerDesc));
        titleBgImg.Color = GameTools.HexToColor(towerData.TitleColor);
        var banned = towerData.ProfessionLimit[0];
        banOccupation.SelectIndex = banned;
        BanDescTxt.Text = Say(BannedText) + DatasManager.DataUtils.GetEnumString((ProfessionType)banned);

    }

    private void ParseServerData()
    {
        var wasClimbed = run.IsClimbed;
        run = RecordOf(towerData.ID);
        if (run.IsClimbed || wasClimbed)
            selectDifficulty = run.IsClimbed ? run.CurDifficulty : Suitable(run);
        ticketNum.Text = $"{GetChallengeTimes()} / {SaltTower.FreeTries}";

        // The power of a floor is that of a fresh team. Whoever has been through a tower knows how much more it takes.
        dailogTxt.Text = run.IsClimbed || DataCenter.Data.protoTalentTowerDic.Values.Any(tower => tower.IsCleared(1))
            ? Read(towerData.TowerTips)
            : Say(PowerText);
        foreach (var (index, depth) in depthToggleTools.Index())
        {
            depth.Node.Active = index < SaltTower.Depths;
            depth.Show(run, index + 1, isChosen: index + 1 == selectDifficulty);
        }

        // Until the player has chosen, she sees who lives in the deepest part that is open to her.
        var shown = selectDifficulty > 0 ? selectDifficulty : Math.Min(run.MaxDifficulty, SaltTower.Depths);
        var floors = SaltTower.FloorsOf(towerData.ID, shown);
        talentTowerUI.ShowFloors(floors, selectDifficulty > 0 ? SelectTier : 0, run.IsClimbed);
        battleModular.Active = selectDifficulty > 0;
        selectDepthModular.Active = selectDifficulty == 0;
        btn_Retreat.Node.Active = run.IsClimbed;
        if (selectDifficulty > 0)
            ShowFloor(floors.First(floor => floor.Tier == SelectTier));
    }

    private void ShowFloor(TalentTowerStageData floor)
    {
        var number = DataTools.GetChinaeseNummber(floor.Tier);
        Stage.Text = GetLanguageString(FloorText, number);
        startText.Text = run.IsClimbed ? GetLanguageString(ClimbText, number) : Say(EnterText);
        enemyRaw.Fill(TalentTowerTierCell.ResidentOf(floor));
        var award = DatasManager.Get<ItemData>(DatasManager.Get<StageData>(floor.StageId)!.AwardProview[0])!;
        newItemRaw.ShowDropItem(award.ID);
        (itemName.Text, itemDesc.Text) = (award.Name, award.Description);
    }

    /// <summary>In the tower, the depth is what it is. Outside, a second tap takes the choice back.</summary>
    private void SwitchDepthToggle(int depth)
    {
        if (run.IsClimbed || CheckTalentTowerDayUINeedRefrush())
            return;
        if (!run.IsOpen(depth))
        {
            UGUITools.Tell(DeepText);
            return;
        }

        selectDifficulty = depth == selectDifficulty ? 0 : depth;
        ParseServerData();
    }

    /// <summary>
    /// True in the moments after the day has turned, in which the page still shows yesterday's climb. It has ended, even if the same
    /// tower is open again.
    /// </summary>
    private bool CheckTalentTowerDayUINeedRefrush()
    {
        if (DataTools.GetToday().Date == today)
            return false;
        UGUITools.Tell(TomorrowText);
        return true;
    }

    private void StartBattle()
    {
        if (CheckTalentTowerDayUINeedRefrush())
            return;
        if (run.IsClimbed)
        {
            ShowBattleReady();
            return;
        }

        var (ticket, held) = (DataTools.GetItemName(SaltTower.Ticket), DataTools.GetItemNum(SaltTower.Ticket));
        var (depth, asked, power) =
            ($"{towerNameTxt.Text}-{selectDifficulty}", PowerOf(towerData.ID, selectDifficulty), PowerOf(run));
        if (GetChallengeTimes() > 0)
            UGUITools.Ask(GetLanguageString(AskText, depth, asked, power), () => SelectDepth(isUseTicket: false));
        else if (held > 0)
            UGUITools.Ask(GetLanguageString(TicketText, ticket, depth, asked, power, held), () => SelectDepth(isUseTicket: true));
        else
            UGUITools.Tell(Say(NoTicketText) + ticket + Say(NoTicketEnd), refusal: InterfaceSound.Error);
    }

    private void SelectDepth(bool isUseTicket) =>
        Send(ServerManager.SelectDifficulty(towerData.ID, (byte)selectDifficulty, isUseTicket), ShowBattleReady);

    private void ResetDepth()
    {
        if (!CheckTalentTowerDayUINeedRefrush())
            UGUITools.Ask(LeaveText, () => Send(ServerManager.ResetTalentTower(towerData.ID)));
    }

    private void SendBattelGroup(Dictionary<int, ProtoRoleBattleGroup> teams, Action done)
    {
        if (!CheckTalentTowerDayUINeedRefrush())
            Send(ServerManager.SetTalentTowerBattleGroup(towerData.ID, teams), done);
    }

    private void Send(HttpManager.Operation request, Action? done = null)
    {
        Game.instance.Run(Send());

        IEnumerator<Wait> Send()
        {
            yield return request;
            if (!request.IsSuccess() || IsGone)
                yield break;
            ParseServerData();
            done?.Invoke();
        }
    }

    private void ShowBattleReady()
    {
        var formation = QuickFormationData.Create(1, SendBattelGroup, towerData.ProfessionLimit.Select(banned => (byte)banned));
        StageStart.Prepare(new TalentReadiness(
            DatasManager.Get<StageData>(run.Floor!.StageId)!, towerData, run, formation, CheckTalentTowerDayUINeedRefrush,
            talentTowerUI.MakeRoom));
    }
}
