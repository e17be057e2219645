/*
 * Leads a pilot's bubble through its moment: it appears, is rolled, may be rolled again for a
 * price, is answered and pays out. Each request finds the pilot, and Bubbles does the work. The
 * status of the bubble guards the order: a first roll needs Bubble, a repeated one AlreadyRandom.
 */
namespace Tideward.Server;

/// <summary>Moments with the pilots in the base.</summary>
[Operations]
internal static class BubbleOperations
{
    public static void Try2AppearBubble(Player player, RequestOperation request)
    {
        var pilot = player.All<ProtoGirl>().Require(request.I32_1);
        Bubbles.Appear(player, pilot);
        player.Send(Bubbles.Of(player, pilot));
    }

    public static void ClickRandomBubble(Player player, RequestOperation request)
    {
        var pilot = player.All<ProtoGirl>().Require(request.I32_1);
        Refusal.If(Bubbles.Of(player, pilot).Status != BubbleProcessStatus.Bubble, ErrorCode.BubbleStatusCannotRandom);
        Bubbles.Roll(player, pilot);
    }

    /// <summary>Once for each moment.</summary>
    public static void RefreshBubble(Player player, RequestOperation request)
    {
        var pilot = player.All<ProtoGirl>().Require(request.I32_1);
        var bubble = Bubbles.Of(player, pilot);
        Refusal.If(bubble.Status != BubbleProcessStatus.AlreadyRandom, ErrorCode.BubbleNotAlreadyRandom);
        Refusal.If(bubble.RefreshNum > 0, ErrorCode.BubbleRefreshNumLimit);
        // The price follows the step the bubble is at. A step without a row costs what step 1
        // does, so a row for step 1 has to exist.
        player.Pay(Goods.In((Bubbles.StepRow(bubble.Step) ?? Bubbles.StepRow(1))!.RefreshCost));
        bubble.RefreshNum++;
        Bubbles.Roll(player, pilot);
    }

    public static void SelectBubble(Player player, RequestOperation request) =>
        Bubbles.Choose(player, player.All<ProtoGirl>().Require(request.I32_1), request.I32_2);

    public static void RecieveBubbleAward(Player player, RequestOperation request) =>
        Bubbles.Receive(player, player.All<ProtoGirl>().Require(request.I32_1));

    public static void QuickCollectBubble(Player player, RequestOperation request)
    {
        var collected = new ProtoQuickCollectBubble { Id = 1 };
        foreach (var pilot in (request.Int32_Array ?? []).Distinct().Select(id => player.All<ProtoGirl>().Require(id)))
        {
            // Pilots whose result is not above 0 are left out of the reply, which goes out even
            // when it is empty.
            if (Bubbles.TakeDue(player, pilot) is > 0 and var answer)
                collected.GirlID2BubbleDic[pilot.Id] = [answer];
        }

        player.Send(collected);
    }
}
