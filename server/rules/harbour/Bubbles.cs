namespace Tideward.Server;

/// <summary>
/// A pilot who has worked enough wants something. She offers some answers, the player chooses one, and the result comes when its
/// time is over.
/// </summary>
internal static class Bubbles
{
    public static ProtoGirlBubble Of(Player player, ProtoGirl pilot)
    {
        var bubble = player.All<ProtoGirlBubble>().FindOrAdd(new() { Id = pilot.Id });
        if ((player.Now with { Milliseconds = bubble.TimeFlag }).Day != player.Now.Day)
        {
            bubble.TodayEnergyCost = bubble.TodayExpedition = bubble.Step = 0;
            bubble.TimeFlag = player.Now.Milliseconds;
        }

        return bubble;
    }

    public static void CountEnergy(Player player, ProtoGirl pilot, int energy) => Of(player, pilot).TodayEnergyCost += energy;

    public static void CountVoyage(Player player, ProtoGirl pilot) => Of(player, pilot).TodayExpedition++;

    /// <summary>The pilot wants something again today, if she has worked enough for it.</summary>
    public static void Appear(Player player, ProtoGirl pilot)
    {
        var bubble = Of(player, pilot);
        if (bubble.Status is not (BubbleProcessStatus.Normal or BubbleProcessStatus.Received)
            || StepRow(bubble.Step + 1) is not { } next
            || bubble.TodayEnergyCost < next.EnergyCostCond || bubble.TodayExpedition < next.ExpeditionCond)
        {
            return;
        }

        (bubble.Step, bubble.Status, bubble.RefreshNum, bubble.BubbleInfo) = (next.StepID, BubbleProcessStatus.Bubble, 0, null);
        bubble.RandomBubbleDic.Clear();
        bubble.UnlockSlots.Clear();
    }

    /// <summary>
    /// Draws something that this pilot, or any, could want: its answers, and which of them are open to the player.
    /// </summary>
    public static void Roll(Player player, ProtoGirl pilot)
    {
        var bubble = Of(player, pilot);
        var before = bubble.RandomBubbleDic.Values.Select(id => Refusal.UnlessRow<MCVGirlBubbleData>(id).Moment).FirstOrDefault();
        var group = (StepRow(bubble.Step) ?? StepRow(1))!.BubbleGroupID;
        var moments = DatasManager.Gets<MCVGirlBubbleGroupData>().Where(entry => entry.GroupID == group)
            .Where(entry => IsFor(pilot, MomentOf(entry), before)).ToList();

        // What somebody has said today comes again only if nothing else is left.
        var heard = player.Ledger.MomentsToday;
        var news = moments.Where(entry => !heard.Contains(MomentOf(entry)));
        var drawn = MomentOf(player.Dice.Draw(news, entry => entry.Weight) ?? player.Dice.Draw(moments, entry => entry.Weight));
        heard.Add(drawn);

        bubble.Status = BubbleProcessStatus.AlreadyRandom;
        bubble.RandomBubbleDic = AnswersOf(drawn).Index().ToDictionary(answer => answer.Index + 1, answer => answer.Item.ID);
        bubble.UnlockSlots =
            [.. DatasManager.Gets<MCVGirlBubbleSlotData>().Where(slot => IsOpen(pilot, slot)).Select(slot => slot.ID)];
    }

    public static void Choose(Player player, ProtoGirl pilot, int slot)
    {
        var bubble = Of(player, pilot);
        Refusal.If(bubble.Status != BubbleProcessStatus.AlreadyRandom, ErrorCode.BubbleNotAlreadyRandom);
        Refusal.If(
            !bubble.UnlockSlots.Contains(slot) || !bubble.RandomBubbleDic.ContainsKey(slot), ErrorCode.SlotDonotHaveBubble);
        var answer = Refusal.UnlessRow<MCVGirlBubbleData>(bubble.RandomBubbleDic[slot]);
        bubble.Status = BubbleProcessStatus.Selected;
        bubble.BubbleInfo = new()
        {
            BubbleId = answer.ID,
            StepId = bubble.Step,
            CanRecieveTS = (player.Now + TimeSpan.FromMinutes(answer.TimeLength)).Milliseconds,
        };
        if (answer.TimeLength == 0)
            Receive(player, pilot);
    }

    public static void Receive(Player player, ProtoGirl pilot)
    {
        var bubble = Of(player, pilot);
        Refusal.If(bubble.Status == BubbleProcessStatus.Received, ErrorCode.BubbleHaveRecievedAward);
        Refusal.If(
            bubble is not { Status: BubbleProcessStatus.Selected, BubbleInfo: not null }, ErrorCode.BubbleNotAlreadyRandom);
        Refusal.If(bubble.BubbleInfo!.CanRecieveTS > player.Now.Milliseconds, ErrorCode.RecievedTimeIsNotOK);
        Give(player, pilot, Refusal.UnlessRow<MCVGirlBubbleData>(bubble.BubbleInfo.BubbleId));
        bubble.Status = BubbleProcessStatus.Received;
        bubble.BubbleInfo.IsReceived = true;
        player.Count(Deed.MomentShared, what: pilot.Id);
    }

    /// <summary>Takes the result that is due. A pilot who still wants something waits for the player's answer.</summary>
    /// <returns>The answer whose result was taken; 0 for none.</returns>
    public static int TakeDue(Player player, ProtoGirl pilot)
    {
        var bubble = Of(player, pilot);
        if (bubble.Status != BubbleProcessStatus.Selected || bubble.BubbleInfo?.CanRecieveTS > player.Now.Milliseconds)
            return 0;
        Receive(player, pilot);
        return bubble.BubbleInfo!.BubbleId;
    }

    public static MCVGirlBubbleStepData? StepRow(int step) =>
        Array.Find(DatasManager.Gets<MCVGirlBubbleStepData>(), row => row.StepID == step);

    private static int MomentOf(MCVGirlBubbleGroupData? entry) => Refusal.UnlessRow<MCVGirlBubbleData>(entry?.BubbleID ?? 0).Moment;

    private static MCVGirlBubbleData[] AnswersOf(int moment) =>
        Array.FindAll(DatasManager.Gets<MCVGirlBubbleData>(), answer => answer.Moment == moment);

    /// <summary>
    /// Whether the pilot could want this: it teaches her no skill that she already knows, and is not what she wanted last.
    /// </summary>
    private static bool IsFor(ProtoGirl pilot, int moment, int before) => moment != before
        && Refusal.UnlessRow<MCVGirlBubbleMomentData>(moment).GirlID is var whose && (whose == 0 || whose == pilot.Id)
        && !AnswersOf(moment).Any(answer => answer.SkillID > 0 && pilot.KnowsBaseSkill(answer.SkillID));

    private static bool IsOpen(ProtoGirl pilot, MCVGirlBubbleSlotData slot) =>
        slot.MainNatureCond <= (pilot.NatureDic.GetValueOrDefault(MainNatureOf(pilot))?.AttrLvl ?? 0)
        && slot.LikabilityCond <= pilot.GoodwillLevel;

    private static int MainNatureOf(ProtoGirl pilot) => Refusal.UnlessRow<GirlData>(pilot.Id).MainNature;

    private static void Give(Player player, ProtoGirl pilot, MCVGirlBubbleData answer)
    {
        if (answer.AwardShow == BubbleAward.Item)
            player.Receive(new(answer.ItemID, answer.ItemNum));
        else if (answer.AwardShow == BubbleAward.Skill && !pilot.KnowsBaseSkill(answer.SkillID))
            Natures.Learn(pilot, answer.SkillID);
        foreach (var growth in Goods.In(answer.NatureAdd))
            Natures.Grow(pilot, growth.Id, growth.Count);
    }
}
