/*
 * Looks up the monster's properties, derives its camp, facing and position from the target unit,
 * and leaves the loading to the unit manager, whose callback shows the monster.
 */
namespace Tideward.Battles.Skills;

/// <summary>Brings a monster into a unit's camp, beside it and facing its way.</summary>
public sealed class CreateMonsterEffect(CreateMonsterEffect.CreateMonsterEffectData data) : PlainEffect
{
    public override void Cast(Node target)
    {
        // An ID without properties ends the cast here, before the target is even read.
        if (Battle.instance.levelController.GetMonsterGongshi(data.monsterID) is not { } properties)
            return;
        var unit = target.Get<BaseUnit>()!;
        var facesLeft = unit.Direction == FaceDirectionType.Left;
        var point = new ChuguaiData.Monsters.BornPoint
        {
            monsterID = data.monsterID,
            camp = unit.camp,
            FaceDirection = facesLeft ? BornFacing.Left : BornFacing.Right,
        };
        // Mirrors x only, so a positive x is ahead either way: offset (2, 0, 1) becomes (-2, 0, 1)
        // for a unit facing left.
        var position = unit.Position + (Vector3)data.offset * new Vector3(facesLeft ? -1 : 1, 1, 1);
        var entrance = new StartMovieData { BornAction = StartMovieType.Default };
        Battle.instance.unitManager.LoadMonster(
            point, null, position, properties, entrance, monster => monster?.Show(), unit.camp);
    }

    /// <summary>The monster, and its place ahead of the unit.</summary>
    public sealed class CreateMonsterEffectData : EffectData
    {
        public int monsterID;
        public Float3 offset;

        protected override IEffect CreateEffect(Node owner) => new CreateMonsterEffect(this);
    }
}
