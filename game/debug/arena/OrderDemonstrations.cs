/*
 * Builds the demonstrations of the ORDERS section: some queue commands or carry them out one by
 * one, some have a friend cast, and the rest apply an effect to the pilot. The helpers Orders and
 * Reaction wrap each into a Demonstration. Effect data is made while the list is built, but the
 * delegates touch the pilot and the foes only when played, which needs an arena that is ready.
 */
using Tideward.Battles.Units.Commands;
using CastFirstSkill = Tideward.Battles.Units.Commands.UnitCastSkillCommand;

namespace Tideward.Debugging;

/// <summary>The orders that scripts can give to a unit, each shown in the arena.</summary>
internal static class OrderDemonstrations
{
    private const string Motion = "skill_1";
    /// <summary>
    /// A bullet ID, used both for the plain change of bullet and in the attack data from Shells.
    /// </summary>
    private const int Shell = 104;

    public static List<Demonstration> All() =>
    [
        Orders("照單子做", "UnitCommandManager: a turn, a cast, a turn back, and fire until further notice", arena =>
        {
            var (pilot, queue) = (Arena.Pilot, Arena.Pilot.commandManager);
            // Done before the queue starts, so that the skill is ready when the queued cast has
            // its turn.
            pilot.skillManager.ActiveSkill!.CoolDownImmediately();
            arena.AimAtFoe();
            queue.AddCommand(new UnitAttackCommand(pilot));
            queue.AddCommand(new UnitStopAttackCommand(pilot));
            // The foes stand towards positive X, so this turns her away from them, and the later
            // turn to the right brings her back before she opens fire.
            queue.AddCommand(new UnitSetFaceDirectionCommand(pilot, FaceDirectionType.Left));
            queue.AddCommand(new CastFirstSkill(pilot));
            queue.AddCommand(new UnitSetFaceDirectionCommand(pilot, FaceDirectionType.Right));
            // Goes in last because it keeps on until called off; an order behind it could be left
            // waiting.
            queue.AddCommand(new UnitKeepAttackingCommand(pilot));
            // The commands above are only queued; this sets them going.
            queue.Excute();
        }),
        Orders("走過去，站好", "UnitMoveCommand, UnitWait, UnitPlayAnimationCommand, UnitStayInAnimationCommand, UnitCancelAnimationCommand",
            arena => arena.Carry(
                pilot => UnitMoveCommand.GetInstance(pilot, pilot.Position + new Vector3(8, 0, 6), "", moveSpeed: 16),
                pilot => UnitWait.GetInstance(pilot, 0.3f),
                pilot => UnitPlayAnimationCommand.GetInstance(pilot, Motion, loop: true, loopDuration: 0.8f),
                pilot => UnitStayInAnimationCommand.GetInstance(pilot, Motion, loop: true),
                pilot => UnitCancelAnimationCommand.GetInstance(pilot))),
        Orders("輪到妳了", "PlayerSkillControl: a friend casts, whatever she was doing", arena =>
        {
            // Has to come first: it fills the friend's gauge, aims her at the first foe and yields
            // the ID that Call needs.
            var support = arena.ReadyFriend(out var friend);
            support.Call(friend, support.CastSupportSkill);
        }),
        Orders("點哪裡，她到哪裡", "PlayerSkillControl: click on the ground, and a friend casts from there", arena =>
        {
            var support = arena.ReadyFriend(out var friend);
            support.Call(friend, support.CastSupportSkillOnMousePos);
        }),
        Reaction("擺個姿勢", new ChangeUnitAnimationEffect.ChangeUnitAnimationEffectData { animationName = Motion, loop = true }),
        Reaction("比個動作", new PlaySkillAnimationEffect.PlaySkillAnimationEffectData
        {
            animationName = Motion,
            loop = true,
            loopTime = 2,
        }),
        Reaction("扣著扳機", new ChangeUnitEquipStateEffect.ChangeUnitEquipStateEffectData { state = EquipStates.ShootFire }),
        Reaction("換一種子彈", new ChangeBulletTypeEffect.ChangeBulletTypeEffectData { bulletID = Shell }),
        Reaction("換一種打法", new ChangeShootDataEffect.ChangeShootDataEffectData { attackData = Shells() }),
        Reaction("手上多一把", new AddEquipFireDataEffect.AddEquipFireDataEffectData
        {
            equipType = EquipPartType.Arm,
            attackData = Shells(),
        }),
        Reaction("躺一下就好", new Battles.Skills.UnitReviveEffect.UnitReviveEffectData { delayTime = 1.5f }),
        Reaction("憑空挨一下", new BuffDamageEffect.BuffDamageEffectData
        {
            damage = { directDamage = true, powerData = new() { powers = InjuryData.DefaultPowers, extraAttack = 300 } },
        }),
        new(Demonstration.Orders, "先換彈匣", nameof(ChangeUnitEquipFSMS), arena => arena.React(
            new ChangeUnitEquipFSMS(Reload, static machine => (machine as BaseShootFSM)?.RefreshBulletNum()))),
    ];

    /// <summary>
    /// Does nothing for a machine that is not a BaseShootFSM. The bullets are reduced before the
    /// reload movie plays, and the second callback given to ChangeUnitEquipFSMS refreshes their
    /// number.
    /// </summary>
    private static void Reload(BaseEquipFSM machine)
    {
        (machine as BaseShootFSM)?.ReduceBulletNum();
        (machine as BaseShootFSM)?.PlayReloadMovie();
    }

    /// <summary>
    /// Makes new data at each call, so the two reactions that use it do not share one object.
    /// </summary>
    private static AttackComData Shells() => new() { fireData = new() { bulletDatas = [new() { ID = Shell, range = 55 }] } };

    /// <summary>
    /// Within this class the bare name Orders means this method, so the section constant has to be
    /// written with its type. Weapon stays 0, which makes ArenaSortie fall back on the pilot's own
    /// weapon.
    /// </summary>
    private static Demonstration Orders(string name, string about, Action<Arena> play) =>
        new(Demonstration.Orders, name, about, play);

    /// <summary>
    /// The description is the name of the class around the data class: ChangeBulletTypeEffectData
    /// gives "ChangeBulletTypeEffect". The data class must therefore be nested; for one that is
    /// not, DeclaringType is null and building the entire list throws.
    /// </summary>
    private static Demonstration Reaction(string name, EffectData effect) =>
        new(Demonstration.Orders, name, effect.GetType().DeclaringType!.Name, arena =>
        {
            // The trigger is held first, so that effects on bullets or shooting have fire to show
            // themselves in.
            arena.HoldTrigger();
            arena.React(EffectData.GetEffectInstance(effect, null, Arena.Pilot.Node));
        });
}
