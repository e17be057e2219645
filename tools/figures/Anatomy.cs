/*
 * Turns a drawing into plans of bones, boxes and shown parts, one plan for each layer of a figure
 * that is put together from pieces, or a single one for a whole suit. The public methods each
 * build one kind of figure; Leg, Walk and Arm hold what several of them share. A plan is filled by
 * chained calls, and a bone is named by its parent, so the names used here have to agree with
 * those of the parts and sockets in the drawing.
 */
namespace Tideward.Tools;

/// <summary>Which skeletons each kind of figure has, and the bones that the game needs beyond those that are drawn.</summary>
internal static class Anatomy
{
    /// <summary>Straight ahead of the shoulder, where the arm is when it is not aimed.</summary>
    private static readonly Vector2 AimAtRest = new(400, 0);

    /// <summary>
    /// The hip is drawn with the inner leg only, and the bone that carries the body is on the outer
    /// leg only, so neither is there twice.
    /// </summary>
    public static RigPlan[] Legs(string name, FigureDrawing drawing) =>
    [
        Leg(name, "InLeg", "in", drawing).Show([drawing.Part("hip")]),
        Leg(name, "OutLeg", "out", drawing).Bone("body", "hip", drawing.Socket("body")),
    ];

    /// <summary>
    /// Sockets become bones on the body, except BodyArea, which is an area and becomes a box.
    /// Without armor, nothing more is shown.
    /// </summary>
    public static RigPlan[] Body(string name, FigureDrawing drawing, FigureDrawing? armor)
    {
        var front = new RigPlan(name, "Body", "mecha body").Show([drawing.Part("body")]);
        foreach (var socket in drawing.Sockets.Keys.Where(socket => socket != "BodyArea"))
            front.Bone(socket, "body", drawing.Socket(socket));
        front.Box("BodyArea", "root", drawing.Area("BodyArea")).Show(armor?.Parts ?? []);
        return [front, new RigPlan(name, "BodyBack", "mecha").Show([drawing.Part("body_back")])];
    }

    /// <summary>
    /// Parts that are not on the layer OutArm go to the inner arm, whatever their layer, so none is
    /// lost. The muzzles sit on the outer arm alone.
    /// </summary>
    public static RigPlan[] Weapon(string name, FigureDrawing drawing)
    {
        var outer = Arm(name, "OutArm", "armA", drawing.Parts.Where(part => part.Layer == "OutArm"));
        foreach (var muzzle in drawing.Muzzles)
            outer.Bone(muzzle, "hold_out", drawing.Socket(muzzle));
        return [outer, Arm(name, "InArm", "armB", drawing.Parts.Where(part => part.Layer != "OutArm"))];
    }

    public static RigPlan[] Bag(string name, FigureDrawing drawing)
    {
        // Its muzzle is not "fire_1": bones are looked up over the whole mecha, and that one is the weapon's.
        var rig = new RigPlan(name, "Bag", "mecha bag").Show(drawing.Parts);
        // The socket keeps its name in the drawing; only the bone is called otherwise.
        return [rig.Bone("bag_fire", "bag", drawing.Socket("fire_1"))];
    }

    public static RigPlan[] Pilot(string name, FigureDrawing drawing) =>
        [new RigPlan(name, "Pilot", "mecha pilot").Show([drawing.Whole("pilot")])];

    /// <summary>
    /// A whole mecha as one figure. Its arms and its back mount play on tracks of their own; the legs move all else.
    /// </summary>
    public static RigPlan Suit(string name, FigureDrawing drawing, string pilot)
    {
        // The shoulders. The target lies ahead of the outer one: with a pivot of (10, 50) it is at
        // (410, 50). Both arms aim at this one target.
        var (outer, inner) = (drawing.Part("armA").Pivot, drawing.Part("armB").Pivot);
        var rig = new RigPlan(name, pilot, "mecha", "legs arms bag pilot suit")
            .Bone("figure", "root", Vector2.Zero)
            .Bone("hip", "figure", drawing.Part("hip").Pivot)
            .Bone("body", "hip", drawing.Socket("body"))
            .Bone("aimTarget", "body", outer + AimAtRest)
            .Bone("armA", "body", outer, "aim=aimTarget")
            .Bone("armB", "body", inner, "aim=aimTarget")
            .Bone("bag", "body", drawing.Part("bag").Pivot)
            .Bone("pilot", "body", drawing.Socket("player"));
        // Walk hangs its bones on "figure" and "hip", which is why those are made above.
        Walk(rig, "in", drawing);
        Walk(rig, "out", drawing);
        // The pilot goes between the parts before the first one on the layer Hip and that part
        // with all that follow. The order of the parts in the drawing therefore decides what comes
        // before the pilot: for Body, Hip, OutLeg it is only the first.
        rig.Show(drawing.Parts.TakeWhile(part => part.Layer != "Hip"), stem: "body")
            .Line($"slot pilot pilot {pilot}_pilot")
            .Show(drawing.Parts.SkipWhile(part => part.Layer != "Hip"), stem: "body");
        foreach (var muzzle in drawing.Muzzles)
            rig.Bone(muzzle, "hold_out", drawing.Socket(muzzle));
        return rig.Bone("bag_fire", "bag", drawing.Socket("bag_fire"))
            .Bone("addon", "body", drawing.Socket("addon"))
            .Bone("head", "body", drawing.Socket("head"))
            .Box("BodyArea", "body", drawing.Area("BodyArea"))
            .Line("track 1 armA armB")
            .Line("track 2 bag")
            .Line("motion attack like=victory");
    }

    /// <summary>It carries pieces of a mecha on its hook.</summary>
    public static RigPlan[] Machine(string name, FigureDrawing drawing) =>
        [new RigPlan(name, "Body", "machine").Show(drawing.Parts).Bone("hook", "mast", Vector2.Zero)];

    public static RigPlan[] Monster(string name, FigureDrawing drawing, FigureRow row)
    {
        // The parts are shown first, because they decide whether there is a bone "body" to carry
        // the sockets.
        var rig = new RigPlan(name, "Body", "creature").Bone("figure", "root", Vector2.Zero).Show(drawing.Parts, stem: "figure");
        var trunk = rig.Has("body") ? "body" : "figure";
        foreach (var socket in drawing.Muzzles.Append("addon"))
        {
            // The row may name the part that carries a socket. Otherwise it sits on the trunk.
            var carrier = row.Sockets.TryGetValue(socket, out var bone) ? drawing.Part(bone).Bone : trunk;
            rig.Bone(socket, carrier, drawing.Socket(socket));
        }

        foreach (var shin in drawing.Parts)
        {
            // A toe is what marks a part as the lower end of a leg.
            if (shin.Toe is not { } toe)
                continue;
            // The last piece of the bone's name: "shin_in" gives "in", and so "step_in" and
            // "toe_in". Two shins of one monster need different endings, or their bones would
            // share a name.
            var side = shin.Bone.Split('_')[^1];
            // Both bones start at the same point, but the step hangs on the figure and the toe on
            // the shin, so the leg can bend to bring its toe back to the step.
            rig.Bone("step_" + side, "figure", toe)
                .Bone("toe_" + side, shin.Bone, toe)
                .Line($"reach {shin.Parent} {shin.Bone} toe_{side} step_{side}");
        }

        // On the root, so that the bar above a monster does not hop with it.
        return [rig.Bone("head", "root", drawing.Socket("head")).Box("BodyArea", "figure", drawing.Area("BodyArea"))];
    }

    /// <summary>
    /// The plan gets the bones of the whole leg, but shows only the parts on its own layer.
    /// </summary>
    private static RigPlan Leg(string name, string layer, string side, FigureDrawing drawing)
    {
        var rig = new RigPlan(name, layer, "mecha legs")
            .Bone("figure", "root", Vector2.Zero)
            .Bone("hip", "figure", drawing.Part("hip").Pivot);
        Walk(rig, side, drawing);
        return rig.Show(drawing.Parts.Where(part => part.Layer == layer));
    }

    /// <summary>A leg whose ankle is held on its step.</summary>
    private static void Walk(RigPlan rig, string side, FigureDrawing drawing)
    {
        var thigh = drawing.Part("thigh_" + side);
        var shin = drawing.Part("shin_" + side);
        var foot = drawing.Part("foot_" + side);
        var step = "step_" + side;
        // The step hangs on the stance, apart from the leg, and starts where the foot does. The
        // foot is at the end of the chain of thigh and shin, yet takes its turn from the step. The
        // second bone of the foot lies at height 0 below or above the pivot: (30, 12) gives (30,
        // 0).
        rig.Bone("stance_" + side, "figure", foot.Pivot)
            .Bone(step, "stance_" + side, foot.Pivot)
            .Bone(thigh.Bone, "hip", thigh.Pivot)
            .Bone(shin.Bone, thigh.Bone, shin.Pivot)
            .Bone(foot.Bone, shin.Bone, foot.Pivot, $"turnsWith={step}")
            .Bone(foot.Bone + "2", foot.Bone, foot.Pivot with { Y = 0 })
            .Line($"reach {thigh.Bone} {shin.Bone} {foot.Bone} {step}");
    }

    /// <summary>
    /// The shoulder is the root itself here, so the target needs no offset as it does in Suit.
    /// </summary>
    private static RigPlan Arm(string name, string layer, string shoulder, IEnumerable<FigurePart> parts) =>
        new RigPlan(name, layer, "mecha arms")
            .Bone("aimTarget", "root", AimAtRest)
            .Bone(shoulder, "root", Vector2.Zero, "aim=aimTarget")
            .Show(parts);
}
