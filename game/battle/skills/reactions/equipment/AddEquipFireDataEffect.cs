/*
 * Replaces the bullet creators of a unit for as long as the effect lasts. Cast switches off those
 * that are on and adds a new one for each piece of the wanted type; Reverse destroys the added
 * ones and switches the others back on. The two lists remember which creators belong to which
 * side.
 */
namespace Tideward.Battles.Skills;

/// <summary>Lets the motions of a piece, or of all pieces, fire other bullets. Nothing else of the unit shoots meanwhile.</summary>
public sealed class AddEquipFireDataEffect : MonoEffect
{
    private readonly List<BulletCreator> tempBulletCreators = [], closedBulletCreators = [];
    private AddEquipFireDataEffectData data = null!;

    public override void InitData(EffectData record, IEffectContainer? container) => data = (AddEquipFireDataEffectData)record;

    public override void Cast(Node target)
    {
        // Undoes an earlier cast first, so that its creators are not left behind or taken for the
        // unit's own. On a first cast both lists are empty and nothing happens.
        Reverse(target);
        var figure = target.Get<EquipManager>()!;
        // Creators that were already off are not listed, so Reverse leaves them off.
        closedBulletCreators.AddRange(figure.bulletCreators.Where(static creator => creator.Enabled));
        closedBulletCreators.ForEach(static creator => creator.Enabled = false);
        foreach (var piece in figure.equips.Where(piece => data.equipType == EquipPartType.All || piece.type == data.equipType))
        {
            var creator = target.Add<BulletCreator>();
            creator.InitAttackData(figure.unit!, piece, data.attackData);
            tempBulletCreators.Add(creator);
        }

        if (tempBulletCreators.Count == 0)
            Log.Error($"没有找到指定装备:{data.equipType}");
    }

    public override void Reverse(Node target)
    {
        tempBulletCreators.ForEach(static creator => creator.Destroy());
        tempBulletCreators.Clear();
        closedBulletCreators.ForEach(static creator => creator.Enabled = true);
        closedBulletCreators.Clear();
    }

    /// <summary>The bullets, and whose motions fire them.</summary>
    public sealed class AddEquipFireDataEffectData : EffectData
    {
        public EquipPartType equipType = EquipPartType.Leg;
        public AttackComData attackData = new();

        protected override IEffect CreateEffect(Node owner) => owner.Add<AddEquipFireDataEffect>();
    }
}
