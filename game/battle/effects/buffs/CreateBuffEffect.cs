namespace Tideward.Battles.Effects;

/// <summary>Adds one buff, for code that knows which. It fails when the target refuses that.</summary>
public sealed class CreateBuffEffect : OneShotEffect
{
    private readonly int buffID;

    public CreateBuffEffect(GameEffectCreation creation, int buffID)
    {
        SetCreation(creation);
        this.buffID = buffID;
    }

    public override string ToString() => $"创建Buff{buffID}";

    protected override void OnCast()
    {
        if (AddBuff(buffID) is null)
            CallOnFailed();
        else
            CallOnCastSucces();
    }
}

/// <summary>The buffs to draw from, each with its weight.</summary>
public sealed class CreateRandomBuffEffectData
{
    public List<int> buffIDs = [];
    public List<int> weightCoefficient = [];
}

/// <summary>Adds a drawn buff, of which the target counts as the caster.</summary>
public sealed class CreateRandomBuffEffect : OneShotEffect
{
    private readonly CreateRandomBuffEffectData data;

    public CreateRandomBuffEffect(GameEffectCreation creation, CreateRandomBuffEffectData createRandomBuffEffectData)
    {
        SetCreation(creation);
        data = createRandomBuffEffectData;
    }

    /// <summary>The one that the last cast has drawn.</summary>
    public int buffID { get; private set; }

    public override string ToString() => $"随机创建一个Buff{string.Join(',', data.buffIDs)}";

    protected override void OnCast()
    {
        buffID = GameTools.GetRandomItemByWight(data.buffIDs, [.. data.weightCoefficient]);
        if (TargetUnit.buffManager.Add(buffID, Entity, SourceData) is not null)
            CallOnCastSucces();
    }
}
