namespace Tideward.Map;

/// <summary>One of the player's squads. It follows its route, stop by stop, and chases a piece until they meet.</summary>
public sealed class NavPlayer : NavAgent
{
    public const int maxNavTargetCount = 8;

    /// <summary>Rounds of ammunition that a squad carries. A battle takes one, and so does help from afar.</summary>
    public const int totalBulletNumber = 5;

    private const int FullPercent = 100, NumberedText = 10019798, CrewText = 10019799, LastStopText = 10019950;
    private const float Arrived = 0.001f;

    /// <summary>How near a hidden enemy is felt, squared.</summary>
    private const float FeltDistance = 36;

    /// <summary>How seldom a squad says something when it sets out, from 0 to 1.</summary>
    private const float SilentShare = 0.5f;

    public readonly List<NavTarget> navTargets = new(maxNavTargetCount);

    /// <summary>The stops that it has come to since the start, and the piece that it met there or -1.</summary>
    private readonly List<(Vector3 Point, int Piece)> passed = [];

    /// <summary>A fixed crew; its pilots are rows of the story's.</summary>
    public bool Dummy;

    /// <summary>An enemy is after it.</summary>
    public bool BeChased;

    /// <summary>It leaves the map because the player has broken its battle off.</summary>
    public bool HasRetreated;

    /// <summary>Somebody whom the player's squad is to meet; none of hers.</summary>
    public bool NPC { set => Pin.IsNeutral = value; }

    private int[] girlIndices = [];
    private bool procedureMove;

    /// <summary>The moment of map time until which it waits for help, unless the player sends it on.</summary>
    private float leavesAt;

    /// <summary>Its only stop is where the player has tapped.</summary>
    private bool isSentByTap;

    [Part] public PlayerWayDisplayer Way { get; private set; } = null!;

    public override NavAgentType AgentType => NavAgentType.Player;

    /// <summary>The player's team that stands here; 0 for the story's crew, which has no number.</summary>
    public int Team => Dummy ? 0 : DataCenter.Data.ClientData.deployDictionary.GetValueOrDefault(uniqueIndex, uniqueIndex + 1);

    /// <summary>What she is told of it by.</summary>
    public string Name => Team > 0 ? DataTools.GetLanguageString(NumberedText, Team) : DataTools.GetLanguageString(CrewText);

    public IReadOnlyList<int> Pilots => girlIndices;
    public bool IsManned => girlIndices.Length > 0;

    public int CurBulletNumber { get; set => field = Math.Clamp(value, 0, totalBulletNumber); } = totalBulletNumber;

    /// <summary>Events lead it; the player's orders wait. Switching it on clears the route.</summary>
    public bool ProcedureMove
    {
        get => procedureMove;
        set
        {
            if (procedureMove == value)
                return;
            Stop();
            procedureMove = value;
        }
    }

    /// <summary>The average of its pilots. A change applies to every pilot who still stands.</summary>
    public override float CurHP
    {
        get
        {
            var sum = 0;
            foreach (var pilot in girlIndices)
                sum += PercentOf(pilot);
            return girlIndices.Length == 0 ? 1 : sum / (float)(FullPercent * girlIndices.Length);
        }
        set
        {
            var change = (int)MathF.Round((value - CurHP) * FullPercent);
            if (change != 0)
                Hurt(change);
        }
    }

    protected override float HiddenAlpha => 0.45f;

    /// <summary>
    /// Fixed crews keep their states under the negated row, so that they are not mistaken for the player's own pilots.
    /// </summary>
    public int KeyOf(int pilot) => Dummy ? -pilot : pilot;

    public int PercentOf(int pilot) =>
        NavController.States.TryGetValue(KeyOf(pilot), out var state) ? state.Hp : FullPercent;

    /// <summary>
    /// Adds percents to the life of every pilot who still stands. If none does, the squad is removed from the map.
    /// </summary>
    public void Hurt(int percents)
    {
        var life = CurHP;
        foreach (var pilot in girlIndices)
        {
            if (PercentOf(pilot) is > 0 and var before)
                NavController.States[KeyOf(pilot)] = new()
                {
                    Hp = Math.Clamp(before + percents, 0, FullPercent),
                    Power = NavController.States.GetValueOrDefault(KeyOf(pilot))?.Power ?? 0,
                };
        }

        // Nobody repairs who has fallen, however long the squad stays.
        if (CurHP != life)
            Pin.Flash(percents > 0 ? MapPin.Healed : MapPin.Harmed);
        Map.HurtSquad(this);
        if (girlIndices.All(pilot => PercentOf(pilot) == 0))
            RemoveMe();
    }

    /// <summary>Puts a crew aboard; an empty one leaves the squad without pilots. Whoever comes next finds its route again.</summary>
    public void Man(int[] pilots, bool isFixed)
    {
        Way.Node.Active = pilots.Length > 0;
        (girlIndices, Dummy) = (pilots, isFixed);
        var skin = LeaderSkin();
        Pin.Show(skin);
        Pin.Landing = skin is null;
    }

    public GirlSkinData? LeaderSkin() => girlIndices is [var leader, ..] ? SkinOf(leader) : null;

    /// <summary>The first who still stands speaks for the squad.</summary>
    public void Play(VoiceInner line)
    {
        var speaker = Array.Find(girlIndices, pilot => PercentOf(pilot) > 0);
        if (speaker != 0 && SkinOf(speaker) is { } skin)
            Game.instance.criManager.PlayVoice(skin, (int)line);
    }

    /// <summary>Sends it where the player has tapped, in place of where she has tapped before. A route that was drawn stays.</summary>
    public void Send(Vector3 place)
    {
        if (navTargets.Count > 0 && !isSentByTap)
            return;
        Stop();
        AddNavTarget(NavTarget.At(place));
        isSentByTap = true;
    }

    public void AddNavTarget(NavTarget target, bool procedureMove = false)
    {
        ProcedureMove |= procedureMove;
        if (ProcedureMove && !procedureMove)
            return;
        if (navTargets.Count >= maxNavTargetCount)
        {
            UGUITools.ShowFloatWords(DataTools.GetLanguageString(LastStopText));
            return;
        }

        navTargets.Add(target);
        isSentByTap = false;
        if (navTargets.Count == 1 && !procedureMove && Map.workingPeriod == MapPeriod.Running
            && Whim.Range(0f, 1f) > SilentShare)
            Play(VoiceInner._move);
        Way.Refresh(this);
        if (!procedureMove)
            Map.SaveNavTargetData(this);
    }

    /// <summary>From its landing place on, as far as a route can be long.</summary>
    public NavTargetData WholeRoute()
    {
        var stops = passed.Concat(navTargets.Select(target => Written(target.Now()))).Take(maxNavTargetCount).ToList();
        return new()
        {
            uniqueIndex = uniqueIndex,
            points = [.. stops.SelectMany(stop => Numbers(stop.Point))],
            lockedAIUniqueIndexs = [.. stops.Select(stop => stop.Piece)],
        };
    }

    /// <summary>Events that lead a squad are not stopped by the player.</summary>
    public void Stop()
    {
        if (procedureMove)
            return;
        leavesAt = 0;
        navTargets.Clear();
        NavMeshAgent.isStopped = true;
        Way.Refresh(this);
    }

    /// <summary>Stands where help is to fall, and then walks on.</summary>
    public void Await(float seconds) => leavesAt = Map.navTime + seconds;

    /// <summary>A squad that goes for an enemy on a post wants the post, and walks on to it.</summary>
    public void RemoveNavTarget(NavAI prey)
    {
        var post = Map.PostAt(prey.Node.Position);
        for (var i = navTargets.Count - 1; i >= 0; i--)
        {
            if (navTargets[i].Prey != prey)
                continue;
            if (post is null)
            {
                passed.Add(Written(navTargets[i]));
                navTargets.RemoveAt(i);
            }
            else
            {
                navTargets[i] = NavTarget.At(post.Node.Position);
            }
        }

        Way.Refresh(this);
    }

    /// <summary>Keeps the first stops, unless events lead it.</summary>
    public void ClipNavTarget(int count)
    {
        if (procedureMove || navTargets.Count <= count)
            return;
        navTargets.RemoveRange(count, navTargets.Count - count);
        Way.Refresh(this);
        Map.SaveNavTargetData(this);
    }

    public override void RemoveMe()
    {
        navTargets.Clear();
        Way.Refresh(this);
        base.RemoveMe();
    }

    public NavPlayerProtoBufData Save()
    {
        var record = new NavPlayerProtoBufData
        {
            uniqueIndex = uniqueIndex,
            position = [.. Numbers(Position)],
            eyeRotation = Eye.Angles.Y,
            buffs = BuffContainer.Save(),
            curBulletNumber = CurBulletNumber,
            beChased = BeChased,
            procedureMove = procedureMove,
            isSentByTap = isSentByTap,
            leavesAt = leavesAt,
            points = [],
            lockedAIUniqueIndexs = [],
            passedPoints = [.. passed.SelectMany(stop => Numbers(stop.Point))],
            passedPieces = passed.ConvertAll(stop => stop.Piece),
        };
        foreach (var (point, piece) in navTargets.Select(target => Written(target.Now())))
        {
            record.points.AddRange(Numbers(point));
            record.lockedAIUniqueIndexs.Add(piece);
        }

        return record;
    }

    /// <summary>Called once the pieces that it may chase are there.</summary>
    public void Load(NavPlayerProtoBufData record)
    {
        if (record.position is [var x, var y, var z])
            Node.Position = new Vector3(x, y, z);
        Eye.Angles = new Vector3(0, record.eyeRotation, 0);
        CurBulletNumber = record.curBulletNumber;
        BeChased = record.beChased;
        procedureMove = record.procedureMove;
        passed.AddRange((record.passedPoints ?? []).Chunk(3).Zip(
            record.passedPieces ?? [], (point, piece) => (new Vector3(point[0], point[1], point[2]), piece)));
        LoadNavTarget(record.points, record.lockedAIUniqueIndexs);
        (isSentByTap, leavesAt) = (record.isSentByTap, record.leavesAt);
        BuffContainer.Load(record.buffs);
    }

    public void LoadNavTarget(List<float>? points, List<int>? preys)
    {
        navTargets.Clear();
        isSentByTap = false;
        foreach (var (place, index) in (preys ?? []).Index())
        {
            if (index >= 0 && Map.GetAI(index) is { } prey)
                navTargets.Add(new(prey.Node.Position, prey));
            else if (index < 0 && points?.Count >= place * 3 + 3)
                navTargets.Add(new(new Vector3(points[place * 3], points[place * 3 + 1], points[place * 3 + 2])));
        }

        Way.Refresh(this);
    }

    protected override void DeathSettlement() => Map.SettleSquad(this);

    protected override void OnStep()
    {
        if (!Map.IsLive)
            return;
        Move();
        BuffContainer.Update();
        Turn(NavMeshAgent.desiredVelocity);
        Pin.Heading = navTargets.Count > 0 && !NavMeshAgent.isStopped ? Eye : null;
        Pin.Life = CurHP;
        Pin.Unease = Unease();
    }

    private static (Vector3 Point, int Piece) Written(NavTarget target) => (target.Point, target.Prey?.uniqueIndex ?? -1);

    private static float[] Numbers(Vector3 point) => [point.X, point.Y, point.Z];

    private GirlSkinData? SkinOf(int pilot) => Dummy
        ? DatasManager.TryGet1<GirlSkinData>(DatasManager.TryGet1<StoryGirlData>(pilot)?.GirlSkin ?? 0)
        : DataTools.GetGirlSkinDataByGrilId(pilot);

    private void Move()
    {
        if (navTargets.Count == 0 || DisableProtect)
            return;
        if (Map.navTime <= leavesAt && !procedureMove)
        {
            NavMeshAgent.isStopped = true;
            return;
        }

        var next = navTargets[0] = navTargets[0].Now();
        NavMeshAgent.SetDestination(next.Point);
        if (next.IsChase || NavMeshAgent.remainingDistance > Arrived)
        {
            Way.Refresh(this);
            return;
        }

        if (!procedureMove)
            passed.Add(Written(next));
        navTargets.RemoveAt(0);
        if (navTargets.Count == 0)
            procedureMove = false;
        Way.Refresh(this);
    }

    /// <summary>Seconds between two twitches, shorter the nearer an enemy hides; 0 when none does.</summary>
    private float Unease()
    {
        var least = float.PositiveInfinity;
        foreach (var piece in Map.navAIs)
        {
            if (piece is { IsFoe: true, OpticInvisible: true })
                least = MathF.Min(least, Vector3.DistanceSquared(piece.Node.Position, Node.Position));
        }

        return least > FeltDistance || CannotMove ? 0 : 0.1f + 0.9f * least / FeltDistance;
    }
}
