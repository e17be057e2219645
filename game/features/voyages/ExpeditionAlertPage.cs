/*
 * Shows the outcome of a voyage whose crew is back. The page is a thin frame that turns both step
 * commands into a press of btn_complete, and its data is the id of a record, which ExpeditionAlert
 * looks up in RefreshData. The pilots already hold the voyage's experience by then, so their
 * earlier level is worked out backwards and the growth is only played. The player can close the
 * page or send the same crew out again, which closes it on success.
 */
using Tideward.Features.Harbour;

namespace Tideward.Features.Voyages;

/// <summary>A crew is back. Its data is the record of their voyage.</summary>
public sealed class ExpeditionAlertPage : OLUIPage<ExpeditionAlert>
{
    public ExpeditionAlertPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal)
    {
        uiPath = "Prefabs/UI/PopupUI/ExpeditionAlertPage";
        destoryOnDisable = true;
    }

    public override void Disable()
    {
        base.Disable();
        UICommonData.expeditionMmissionID = -1;
    }

    public override void StepBack() => ui.btn_complete.Press();

    public override void StepOn() => ui.btn_complete.Press();
}

/// <summary>Who went, how they have grown, and what they bring.</summary>
public sealed class ExpeditionAlert : BaseUI
{
    private const int GreatText = 10010674, BackText = 10010397;
    private const float CountSeconds = 1.5f, FillSeconds = 0.5f;
    private const float HopSeconds = 0.3f, HopsApart = 0.18f, HopHeight = 26, Floor = 32;

    private static readonly Color Coral = new(1, 0.36f, 0.27f), Teal = new(0.18f, 0.54f, 0.6f);

    [Part] public Button btn_complete = null!;
    [Part] private Button btn_again = null!;
    [Part] private Label title = null!, successState = null!, surprise = null!, exp = null!, gold = null!;
    [Part] private Image banner = null!;
    [Part] private Node rays = null!, crew = null!, natures = null!, goods = null!;
    [Part] private BackPackCell item = null!;

    public override void RefreshData(object? data)
    {
        // The data must be a boxed int. Without a record or a row there is nothing to show, and
        // the page closes before any label is touched.
        if (DataCenter.Data.protoExpeditionMission.GetValueOrDefault((int)data!) is not { } post
            || DatasManager.TryGet1<ExpeditionMissionData>(post.MissionId) is not { } row)
        {
            OLUIPage.ClosePage(page);
            return;
        }

        title.Text = row.MissionName;
        successState.TextId = post.IsBigSuccess ? GreatText : BackText;
        banner.Color = post.IsBigSuccess ? Coral : Teal;
        rays.Active = post.IsBigSuccess;
        surprise.Text = post.IsBigSuccess ? row.BigRewardReviews : "";
        ShowCrew(post, row);
        ShowGoods(row, post.IsBigSuccess);
        btn_again.IsAnswer = true;
        btn_again.OnClick = _ => Again(post);

        // The first voyage can be made only once. By now the crew may have other duties, and another one the boat.
        var free = Crews.Free().ConvertAll(pilot => pilot.WidgetGroupId);
        // The keys of WidgetGroups are widget group ids, so the free pilots are compared by those
        // and not by their own ids. A single member who is busy blocks the button.
        btn_again.Interactable = post.Id != Expeditions.FirstVoyage && Crews.HasBoat && post.WidgetGroups.Keys.All(free.Contains);
        btn_complete.OnClick = _ => OLUIPage.ClosePage(page);
    }

    private void ShowCrew(ProtoExpeditionMission post, ExpeditionMissionData row)
    {
        // The way to a pilot leads from the group id to the group and its GirlId. Members who
        // can't be found are left out, so the later ones move up a slot. The value is her level
        // and experience at departure.
        var went = post.WidgetGroups.Select(each => (
            Pilot: DataCenter.Data.Girls.GetValueOrDefault(DataCenter.Data.WidgetGroup.GetValueOrDefault(each.Key)?.GirlId ?? 0),
            Before: each.Value)).Where(each => each.Pilot is not null).ToList();
        foreach (var (place, slot) in crew.Children.Index())
        {
            slot.Active = place < went.Count;
            if (!slot.Active)
                continue;
            var (pilot, before) = went[place];
            Run(LevelUPAnimation(slot, pilot!, LevelOnReturn(pilot!, before, row.GirlEXP)));
            // Hops start 0.18 seconds apart and last 0.3, so the next pilot jumps before the last
            // has landed.
            Hop(slot.Require<Box>("figure"), HopsApart * (place + 1));
        }
    }

    /// <summary>
    /// Where the voyage's experience found her. She may have eaten at sea, but was never below the level at which she set out.
    /// </summary>
    private static (int Level, int Exp) LevelOnReturn(ProtoGirl pilot, ProtoGirlLevelInfo departure, int earned)
    {
        var curve = DatasManager.DataUtils.girlLevelExpTool[pilot.Id];
        // Totals make levels comparable. If she has 500 now and earned 120, she had 380; with 300
        // at departure, 380 stands, and the 80 between came from elsewhere. With 400 at departure,
        // 400 is taken.
        var total = Math.Max(
            curve.ToAccumulateExp(pilot.Level, pilot.Exp) - earned, curve.ToAccumulateExp(departure.Level, departure.Exp));
        curve.FromAccumulateExp(total, out var level, out int exp);
        return (level, exp);
    }

    /// <summary>From the pilot's old level to the new one, step by step.</summary>
    private IEnumerator<Wait> LevelUPAnimation(Node slot, ProtoGirl pilot, (int Level, int Exp) before)
    {
        var bar = slot.Require<Meter>("Plate/bar");
        var (level, mark) = (slot.Require<Label>("Plate/level"), slot.Find("up")!);
        var figure = slot.Require<Image>("figure");
        figure.Sprite = SmallPilot.Of(DataTools.GetGirlSkinDataByGrilId(pilot.Id), isGlad: true);
        mark.Active = false;
        level.Text = $"LV.{before.Level}";
        bar.Value = Share(before.Level, before.Exp);
        // The numbers for experience and gold count up during this time; the bars follow once they
        // are done.
        yield return Wait.RealSeconds(CountSeconds);

        var gained = pilot.Level - before.Level;
        // All levels share half a second: two take 0.25 each. Max avoids a division by zero when
        // no level was gained, in which case the loop is skipped.
        var step = FillSeconds / Math.Max(1, gained);
        for (var reached = before.Level + 1; reached <= pilot.Level; reached++)
        {
            bar.GlideTo(1);
            yield return Wait.RealSeconds(step);
            // Set at once and not glided, so that the next level fills from empty.
            bar.Value = 0;
            level.Text = $"LV.{reached}";
            mark.Active = true;
            Hop(figure.Box, delay: 0);
        }

        // What is left after the last full level, or the whole gain if the level stayed the same.
        bar.GlideTo(Share(pilot.Level, pilot.Exp));

        // Max keeps a level that needs no experience from dividing by zero, and the cast keeps the
        // fraction.
        float Share(int at, int points) =>
            points / (float)Math.Max(1, DatasManager.DataUtils.girlLevelExpTool[pilot.Id].GetExp(at));
    }

    /// <summary>
    /// The sine goes from 0 to 1 and back, so the figure rises from 32 to 58 and lands on 32. The
    /// height is set from Floor and not added to the present one, so hops that overlap can't shift
    /// her for good.
    /// </summary>
    private static void Hop(Box figure, float delay) =>
        Tween.To(0, 1, HopSeconds, way => figure.At = figure.At with { Y = Floor + MathF.Sin(way * MathF.PI) * HopHeight })
            .After(delay).On(figure).InRealTime();

    private void ShowGoods(ExpeditionMissionData row, bool isGreat)
    {
        // Basic and great rewards of the same item become one entry: 100 and 50 gold are shown as
        // 150.
        var won = Goods.In(row.BasicReward).Concat(isGreat ? Goods.In(row.BigReward) : [])
            .GroupBy(each => each.Id, (id, same) => new Goods(id, same.Sum(each => each.Count))).ToList();
        exp.DONumber(0, row.GirlEXP, CountSeconds, "+#,0");
        gold.DONumber(0, won.Where(each => each.Id == ItemIds.Gold).Sum(each => each.Count), CountSeconds, "+#,0");
        foreach (var (index, cell) in natures.Children.Index())
        {
            // A row holds the nature in column 0 and its experience in column 1.
            cell.Active = index < row.GirlNatureEXP.GetLength(0);
            if (!cell.Active)
                continue;
            cell.Require<Image>("Chip").ShowNature(cell.Require<Label>("Chip/nature"), row.GirlNatureEXP[index, 0]);
            cell.Require<Label>("txt").Text = $"+{row.GirlNatureEXP[index, 1]}";
        }

        // Gold has its own label above, and would otherwise appear twice.
        BackPackCell.Fill(goods, item, won.FindAll(each => each.Id != ItemIds.Gold));
    }

    private void Again(ProtoExpeditionMission post)
    {
        // Both buttons rest while the request runs, so that a second tap can't send the crew
        // twice; completeAction wakes them.
        btn_again.Interactable = btn_complete.Interactable = false;
        var request = ServerManager.AccetpExpeditionMission(post.Id, [.. post.WidgetGroups.Keys]);
        request.completeAction = _ => btn_again.Interactable = btn_complete.Interactable = true;
        request.successAction = _ => OLUIPage.ClosePage(page);
    }
}
