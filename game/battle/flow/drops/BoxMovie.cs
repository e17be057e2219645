/*
 * Runs the life of one dropped box, from its look to its collection. SetIcon fills in the picture,
 * labels, glow and sound and then starts Live, so the position and OnPlayerGetThis should be set
 * before it. Live waits for the landing, looks for the nearest living pilot in every frame, and
 * once she is within reach plays WhirlRound, reports the pick-up and destroys the node. Meanwhile
 * OnLateStep keeps the drawing order in line with the box's depth. The time of the last pick-up
 * voice is shared by all boxes.
 */
namespace Tideward.Battles.Flow;

/// <summary>
/// A dropped thing. It lands, waits to be walked over or flies to a pilot itself, whirls round her and is gone.
/// </summary>
public sealed class BoxMovie : Component
{
    private const float LandingSeconds = 1;
    private const float waitTime = 5;
    private const float FlyingSpeed = 20;
    private const float Reach = 7;
    private const float IconSize = 2.2f;
    private const float ColdDown = 20;

    /// <summary>No loot hides an enemy who still fights. What lies flat on the ground has a lower order yet.</summary>
    private const int BehindFigures = -22500, DepthSteps = 100;

    private const int PickUpSound = 100170000;
    private const int PlainSound = 307000500, RSound = 307000600, SRSound = 307000700, SSRSound = 307000800;

    private static float lastVoiceTimer = float.MinValue;

    public Action? OnPlayerGetThis;

    [Part] private SpriteDrawer background = null!, border = null!, icon = null!;
    [Part] private WorldText kind = null!, grade = null!;

    static BoxMovie() => World.Resetting += () => lastVoiceTimer = float.MinValue;

    public void SetIcon(BattleDropManager.DropItemData itemData)
    {
        background.Color = Color.Lerp(UGUITools.GetGradeColor3(itemData.WidgetQualityType), Color.White, 0.55f);
        grade.Text = itemData.WidgetQualityType.ToString();
        kind.Text = itemData.GetTypeName();
        // Items show the bare icon; the frame and the labels are for equipment.
        foreach (var part in background.Node.Parent!.Children)
            part.Active = itemData.dropStuffType == StuffType.Widget || part == icon.Node;
        if (itemData.Picture is { } sprite)
        {
            icon.Sprite = sprite;
            // A picture of 4.4 by 2.2 gets a scale of 0.5, so its longer side is always IconSize.
            // The position below then puts the middle of its area on the node's origin.
            var scale = IconSize / MathF.Max(sprite.Area.Width, sprite.Area.Height);
            icon.Node.LocalScale = new Vector3(scale);
            icon.Node.LocalPosition = new Vector3(-sprite.Area.Center * scale, 0);
        }

        ShowQuality(itemData.WidgetQualityType);
        Run(Live());
    }

    protected override void OnLateStep()
    {
        // Dividing squeezes the depth order into a narrow band above the base: 1500 becomes 15,
        // which gives -22485. The border, the icon and the texts stack on top of that.
        background.Order = BehindFigures + GameTools.GetSortingOrderByZPosition(Node.Position.Z) / DepthSteps;
        border.Order = background.Order + 1;
        icon.Order = background.Order + 2;
        kind.Order = grade.Order = background.Order + 3;
    }

    private void ShowQuality(WidgetQualityType quality)
    {
        // N has a sound but no glow, and any grade not listed is treated like the highest.
        var (glow, sound) = quality switch
        {
            WidgetQualityType.N => (null, PlainSound),
            WidgetQualityType.R => (BattleCommonResources.DropEffectR, RSound),
            WidgetQualityType.SR => (BattleCommonResources.DropEffectSR, SRSound),
            _ => (BattleCommonResources.DropEffectSSR, SSRSound),
        };
        Game.Play(sound, Node);
        if (glow is not null)
            Game.Load<Template>(glow.asset)?.Spawn(background.Node.Parent);
    }

    private IEnumerator<Wait> Live()
    {
        yield return Wait.Seconds(LandingSeconds);
        // Time counts from the landing, so a box starts to fly about six seconds after SetIcon, or
        // as soon as it has landed if the level is over. With no living pilot it lies still while
        // the time runs on.
        for (var time = 0f; ; time += Clock.Delta)
        {
            if (NearestPilot() is { } pilot)
            {
                if (DistanceTo(pilot) <= Reach)
                {
                    yield return Wait.For(WhirlRound(pilot));
                    Sparkle(pilot);
                    break;
                }

                if (time > waitTime || Battle.instance.levelController.IsOver)
                    Node.Position = Maths.MoveTowards(Node.Position, pilot.Position, FlyingSpeed * Clock.Delta);
            }

            yield return Wait.Frame;
        }

        // Reached even if the pilot died during the whirl, so a box that has begun to whirl is
        // still awarded.
        Game.Play(PickUpSound);
        OnPlayerGetThis?.Invoke();
        Node.Destroy();
    }

    private IEnumerator<Wait> WhirlRound(PlayerUnit pilot)
    {
        // The time is noted only when a voice really played, so a failed attempt does not start
        // the cool-down.
        if (Clock.Time > lastVoiceTimer + ColdDown && Game.TryPlayVoice(pilot.GirlID, (int)VoiceInner._item))
            lastVoiceTimer = Clock.Time;
        var offset = (Node.Position - pilot.Position) with { Y = 0 };
        for (var t = 0f; t < 1 && pilot.IsAlive(); t += Clock.Delta)
        {
            // The turning rate climbs from 180 to 720 during the first half second and then stays
            // there.
            var turn = Maths.AngleAxis(Maths.Lerp(180, 720, Maths.Clamp01(2 * t)) * Clock.Delta, Vector3.UnitY);
            offset = Vector3.Transform(offset, turn);
            // The full radius holds until 0.8 seconds, is half at 0.9 and closes in on the pilot
            // towards 1. Adding the offset to her current position makes the circle move with her.
            Node.Position = pilot.Position + offset * Maths.Clamp01(5 * (1 - t));
            yield return Wait.Frame;
        }
    }

    private static void Sparkle(PlayerUnit pilot)
    {
        if (pilot.IsAlive() && Battle.configData.boxDisplayData.getBoxEffect is { } effect)
            pilot.equipManager.CreateEffectAtBone(new() { effect = { path = effect }, boneName = UnitBone.BODY });
    }

    private float DistanceTo(PlayerUnit pilot) => Battle.GetGroundDistance(pilot.Position, Node.Position);

    private PlayerUnit? NearestPilot()
    {
        PlayerUnit? nearest = null;
        foreach (var pilot in Battle.instance.unitManager.players)
        {
            // At equal distance the pilot who comes first in the list is kept.
            if (!pilot.isDead && (nearest is null || DistanceTo(pilot) < DistanceTo(nearest)))
                nearest = pilot;
        }

        return nearest;
    }
}
