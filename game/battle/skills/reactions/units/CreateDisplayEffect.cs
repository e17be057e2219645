namespace Tideward.Battles.Skills;

/// <summary>Shows a display effect at a unit's feet or at one of its bones.</summary>
public sealed class CreateDisplayEffect(CreateDisplayEffect.CreateDisplayEffectData data) : PlainEffect
{
    public override void Cast(Node target)
    {
        var unit = target.Get<BaseUnit>()!;
        if (data.boneName != "")
        {
            var atBone = new BoneEffectCreation { effect = { path = data.path }, boneName = data.boneName };
            unit.equipManager.CreateEffectAtBone(atBone);
            return;
        }

        var effect = Game.CreateDisplayEffect(new EffectCreation
        {
            path = data.path,
            position = unit.Position,
            sortingOrder = unit.equipManager.highestSortingOrder,
            faceDirection = unit.Direction,
            camp = unit.camp,
            unit = unit,
        });
        if (data.follow)
            effect?.FollowGameObject(target, data.offset);
    }

    /// <summary>The look. The offset counts only for one that follows the unit.</summary>
    public sealed class CreateDisplayEffectData : EffectData
    {
        public PrefabData? path;
        public Float3 offset;
        public bool follow;
        public string boneName = "";

        protected override IEffect CreateEffect(Node owner) => new CreateDisplayEffect(this);
    }
}
