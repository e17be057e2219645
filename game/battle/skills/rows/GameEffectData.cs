namespace Tideward.Data;

/// <summary>A row that carries a list of effect descriptions.</summary>
public abstract class GameEffectData : BaseData
{
    public List<EffectData> effectDatas = [];
}
