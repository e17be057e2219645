namespace Tideward.Battles.Effects;

/// <summary>
/// Adds a drawn number of drawn buffs. Parameters: pairs of a number and its weight, then the buffs to draw from.
/// </summary>
public sealed class AddRandomBuffByWeight : OneShotEffect
{
    private const int LowestBuffID = 1000;

    protected override void OnCast()
    {
        int[] buffIDs = [.. Params.Where(value => value >= LowestBuffID).Select(value => (int)value)];
        int[][] choices = [.. Params.Where(value => value < LowestBuffID).Select(value => (int)value).Chunk(2)];
        var count = GameTools.GetRandomItemByWight(choices, [.. choices.Select(choice => choice[^1])])[0];
        for (var i = 0; i < count && buffIDs.Length > 0; i++)
            AddBuff(Rng.Pick(buffIDs));
        CallOnCastSucces();
    }
}

/// <summary>Adds its buffs once, and by chance up to as many times more as the target's property for that allows.</summary>
public sealed class AddRandomTimesBuff : OneShotEffect
{
    protected override void OnCast()
    {
        var extraRounds = (int)TargetUnit.propertys.GetProperty("标记随机层数");
        for (var round = Rng.Range(0, extraRounds + 1); round >= 0; round--)
        {
            for (var i = 0; i < Params.Count; i++)
                AddBuff(IntParam(i));
        }

        CallOnCastSucces();
    }
}
