/*
 * Checks how pilots grow: by experience, stars, skills, goodwill, talents and base skills, and how
 * strong they are for it. Most tests give a new player exactly the items needed, call
 * PilotOperations or BaseSkillOperations, and then read the pilot's record, the items left and the
 * BattlePower of her mecha. Refusals are tried between the steps, so the later counts also show
 * that a refused request took nothing. Others measure balance over the static tables, such as the
 * power of rarer pilots or the power that fights ask for, and can fail from a change of data
 * alone.
 */
namespace Tideward.Tests;

public class PilotTests : RuleTest
{
    private const int Lunch = 3010, Timetable = 3023, DriedFish = 3032, Core = 2008, Certificate = 2006;

    /// <summary>
    /// The columns are the player's level and the level and experience that the pilot should reach.
    /// All fifteen lunches are eaten in both rows: under a player of level 40 she gets to level 7,
    /// under one of level 5 she stops at 5 and holds 340 experience.
    /// </summary>
    [Theory]
    [InlineData(40, 7, 56)]
    [InlineData(5, 5, 340)]
    public void Lunches_bring_her_as_far_as_the_player_has_come(int playerLevel, int level, int exp)
    {
        var player = NewPlayer();
        player.Profile.Level = playerLevel;
        player.Stow(new(Lunch, 20));
        var mio = player.All<ProtoGirl>().Require(Mio);
        var power = player.MechaOf(mio).BattlePower;
        PilotOperations.GirlLevelUp(player, new() { I32_1 = Mio, I32_2 = Lunch, I32_3 = 15 });
        Assert.Equal((level, exp, 5), (mio.Level, mio.Exp, player.CountOf(Lunch)));
        Assert.True(player.MechaOf(mio).BattlePower > power);
        // Only the row in which she has caught up with the player can show the refusal of one more
        // lunch.
        if (level == playerLevel)
            Refuses(
            ErrorCode.GirlLevelLimit, PilotOperations.GirlLevelUp, player, new() { I32_1 = Mio, I32_2 = Lunch, I32_3 = 1 });
    }

    [Fact]
    public void Whoever_is_far_behind_learns_three_times_as_fast_and_who_stayed_aboard_half()
    {
        const int newcomer = 15, fighter = 13, reserve = 14, level = 19;
        var player = NewPlayer();
        // One level above the fighter and the reserve, so that the player's level does not stop
        // them from learning.
        player.Profile.Level = level + 1;
        foreach (var (id, itsLevel) in new[] { (newcomer, level - 5), (fighter, level), (reserve, level) })
        {
            if (player.All<ProtoGirl>().Find(id) is null)
                player.Enlist(id);
            (Pilot(id).Level, Pilot(id).Exp) = (itsLevel, 0);
        }

        // Only two pilots are named as the team; the reserve is paid her half without being in it.
        Earnings.Pay(player, new() { GirlEXP = 100 }, [Pilot(newcomer), Pilot(fighter)]);
        var usual = Pilot(fighter).Exp;
        // The fighter's gain is the measure for both others. The half is a whole-number division,
        // so an odd gain rounds down.
        Assert.Equal((3 * usual, usual / 2), (Pilot(newcomer).Exp, Pilot(reserve).Exp));

        ProtoGirl Pilot(int id) => player.All<ProtoGirl>().Require(id);
    }

    [Theory]
    [InlineData(5)]
    [InlineData(30)]
    [InlineData(60)]
    public void The_rarer_pilots_have_the_higher_power_in_the_median(int level)
    {
        var player = NewPlayer();
        player.Profile.Level = level;
        var crew = DatasManager.Gets<GirlData>().Where(row => row.SuitID > 0).ToList();
        crew.ForEach(row => player.Enlist(row.ID));
        // The median is the element at half the count in sorted order, which is the upper of the
        // two middle ones in an even group: of four, the third.
        var medians = crew.GroupBy(row => row.GirlQualityType, row => PowerOf(player.All<ProtoGirl>().Require(row.ID)))
            .OrderBy(peers => peers.Key).Select(peers => peers.Order().ElementAt(peers.Count() / 2)).ToList();
        // Distinct drops equal values, so the lists match only if each rarity has a truly higher
        // median than the one below; a tie fails too.
        Assert.Equal(medians.Distinct().Order(), medians);

        // Pilot and pieces are set to the same level and technology is left out, so what remains
        // between two pilots comes from their own rows.
        int PowerOf(ProtoGirl pilot)
        {
            var mecha = player.MechaOf(pilot);
            ProtoWidget[] pieces = [.. mecha.Widgets.Values.Select(player.All<ProtoWidget>().Require)];
            Array.ForEach(pieces, piece => piece.Level = level);
            pilot.Level = level;
            return Power.Of(pilot, mecha, pieces, tech: null);
        }
    }

    [Theory]
    [InlineData(1)]
    [InlineData(TalentTools.Layers)]
    public void The_core_of_a_layer_raises_the_power_of_every_pilot(int layer)
    {
        var player = NewPlayer();
        Array.ForEach(GirlTools.Crew, row => player.Enlist(row.ID));
        Assert.All(player.All<ProtoGirl>(), pilot =>
        {
            pilot.TalentLayer = layer;
            // The core is the last talent of its layer, so its id is the layer times PerLayer.
            // Both calls are made in the same layer, and only the core differs.
            Assert.True(PowerWith(pilot) < PowerWith(pilot, layer * TalentRewardData.PerLayer));
        });

        int PowerWith(ProtoGirl pilot, params int[] talents)
        {
            // Replaces the whole list, so a call without talents measures her with none.
            // BattlePower is stored, and has to be updated before it is read.
            pilot.TalentID = [.. talents];
            Power.Update(player, pilot);
            return player.MechaOf(pilot).BattlePower;
        }
    }

    /// <summary>Nor does a dungeon at the same difficulty as the one in the area before.</summary>
    [Fact]
    public void No_fight_of_a_pilot_asks_for_less_than_the_one_before_it()
    {
        // The same dungeon one area earlier has an id lower by ten.
        const int area = 10;
        var fights = DatasManager.Gets<StageData>()
            .Where(stage => stage.SceneType is SceneType.CharacterStory or SceneType.PersonalDungeon).ToList();
        // Assert.All passes on an empty list, so this makes sure that there is something to
        // compare.
        Assert.NotEmpty(fights);
        // A fight is measured against the one that has to be won before it, and a dungeon also
        // against its twin of the area before. A fight with neither among those listed passes.
        Assert.All(fights, stage => Assert.All(
            fights.Where(before => before.ID == stage.PreScene
                || (stage.SceneType == SceneType.PersonalDungeon && before.ID == stage.ID - area)),
            before => Assert.True(
                before.GetRecommendedPower() <= stage.GetRecommendedPower(), $"{stage.ID} asks for less than {before.ID}")));
    }

    [Fact]
    public void Stars_and_skills_cost_more_with_each_step_and_every_step_makes_her_stronger()
    {
        var player = NewPlayer();
        Stock(player);
        // Three certificates and one seal are just what five stars take, which the zeros below
        // confirm.
        player.Stow(new(Certificate, 3));
        player.Stow(new(ItemIds.StarSeal, 1));
        var mio = player.All<ProtoGirl>().Require(Mio);
        var (gold, stubs) = (player.CountOf(Gold), player.CountOf(6012));
        Climb(() => PilotOperations.GirlStarUp(player, new() { I32_1 = Mio }), steps: 5);
        // Five steps lead from star 1 to star 6; the gold and stubs are compared as totals of the
        // whole climb.
        Assert.Equal((6, 155_000, 150), (mio.StarLevel, gold - player.CountOf(Gold), stubs - player.CountOf(6012)));
        Assert.Equal((0, 0), (player.CountOf(Certificate), player.CountOf(ItemIds.StarSeal)));
        Refuses(ErrorCode.StarLevelLimit, PilotOperations.GirlStarUp, player, new() { I32_1 = Mio });

        // The three kinds of notes are added up, so the test fixes how many are used and not
        // which.
        var notes = new[] { 2003, 2004, 2005 }.Sum(player.CountOf);
        Climb(() => PilotOperations.GirlSkillLevelUp(player, new() { I32_1 = Mio, I32_2 = 1201 }), steps: 9);
        Assert.Equal((10, 36), (mio.SkillLeveList[1201], notes - new[] { 2003, 2004, 2005 }.Sum(player.CountOf)));
        Refuses(ErrorCode.GirlSkillLevelLimit, PilotOperations.GirlSkillLevelUp, player, new() { I32_1 = Mio, I32_2 = 1201 });
        Assert.Equal((5, 9), (Milestones.Times(player, Deed.PilotStarred), Milestones.Times(player, Deed.SkillRaised)));

        // Power is read again around each step, so a single step that brings nothing fails even if
        // the whole climb would raise it.
        void Climb(Action step, int steps)
        {
            for (var i = 0; i < steps; i++)
            {
                var before = player.MechaOf(mio).BattlePower;
                step();
                Assert.True(player.MechaOf(mio).BattlePower > before);
            }
        }
    }

    [Fact]
    public void A_gift_that_she_likes_counts_for_more_and_what_a_level_promises_is_given_once()
    {
        var player = NewPlayer();
        player.Stow(new(DriedFish, 10));
        player.Stow(new(Timetable, 60));
        var mio = player.All<ProtoGirl>().Require(Mio);
        // A count of 0 is passed over: the lunch is no gift and would be refused at a count of 1,
        // as below.
        PilotOperations.GoodwillLevelUp(player, new() { I32_1 = Mio, Int32_Dic = new() { [DriedFish] = 1, [Lunch] = 0 } });
        Assert.Equal((0, 20), (mio.GoodwillLevel, mio.GoodwillExp));
        PilotOperations.GoodwillLevelUp(player, new() { I32_1 = Mio, Int32_Dic = new() { [Timetable] = 5 } });
        // The six pieces of item 6012 are what the levels gained here have brought; no later
        // request may add to them unnoticed.
        Assert.Equal((2, 20, 6), (mio.GoodwillLevel, mio.GoodwillExp, player.CountOf(6012)));
        Assert.Equal(
            [1, 5], new[] { DriedFish, Timetable }.Select(gift => Milestones.Figure(player, Achievement.GiftsOfKind, gift)));

        const int TeaThatEverybodyLikes = 3038;
        Assert.Equal(72, Goodwill.PointsOf(mio, new(TeaThatEverybodyLikes, 1)));

        Refuses(ErrorCode.NotSkin, PilotOperations.SetTouchSound, player, new() { I32_1 = Mio, I32_2 = 5 });
        Refuses(ErrorCode.GoodWillNotEnough, PilotOperations.GirlWedding, player, new() { I32_1 = Mio });
        Refuses(
            ErrorCode.ItemTypeError, PilotOperations.GoodwillLevelUp, player,
            new() { I32_1 = Mio, Int32_Dic = new() { [Lunch] = 1 } });

        // The wedding was refused above for want of goodwill, so the highest level is set directly
        // here instead of being earned with gifts.
        mio.GoodwillLevel = DatasManager.DataUtils.GetMaxGoodwillLevel(Mio);
        // One more than the price, so that exactly one left over shows that the vow was paid for.
        player.Stow(Settings.Vow with { Count = Settings.Vow.Count + 1 });
        PilotOperations.GirlWedding(player, new() { I32_1 = Mio });
        Assert.Equal((true, 1), (mio.Wedding, player.CountOf(Settings.Vow.Id)));
        Assert.Equal(1, player.CountOf(DatasManager.Get<GirlData>(Mio)!.WeddingDress));
    }

    [Fact]
    public void She_gives_a_present_on_the_players_birthday_once_a_year()
    {
        var player = NewPlayer();
        player.Stow(new(3025, 20));
        // Only the day and month matter, not the year; the test relies on Start falling on 7
        // January.
        player.Profile.BirthDay = new DateTime(2000, 1, 7);
        Refuses(ErrorCode.BirthdayNotActive, PilotOperations.GetBirthdayPresent, player, new() { I32_1 = Mio });
        // The date is right from the beginning, and it is goodwill that is missing until these
        // twenty gifts are given.
        PilotOperations.GoodwillLevelUp(player, new() { I32_1 = Mio, Int32_Dic = new() { [3025] = 20 } });
        PilotOperations.GetBirthdayPresent(player, new() { I32_1 = Mio });
        Assert.Equal(1, player.CountOf(3038));
        Refuses(ErrorCode.RewardGeted, PilotOperations.GetBirthdayPresent, player, new() { I32_1 = Mio });

        // A year later the present can be fetched again, so what is remembered must be the year
        // and not merely that she once gave one.
        player = After(player, new DateTime(2031, 1, 7, 12, 0, 0));
        PilotOperations.GetBirthdayPresent(player, new() { I32_1 = Mio });
        player.Save();
        // On the day after, the refusal names the date, not the present already fetched.
        var later = Visit(At(new DateTime(2031, 1, 8, 12, 0, 0)));
        Refuses(ErrorCode.BirthdayNotTime, PilotOperations.GetBirthdayPresent, later, new() { I32_1 = Mio });
    }

    [Fact]
    public void Talents_come_in_order_as_far_as_the_cores_go_and_a_full_layer_opens_the_next()
    {
        var player = NewPlayer();
        var mio = player.All<ProtoGirl>().Require(Mio);
        // The talents of a layer are numbered on from the last one: 1 to 10, then 11 to 20.
        int[] first = [.. Enumerable.Range(1, 10)], second = [.. Enumerable.Range(11, 10)];
        Refuses(ErrorCode.PlayerLevelLimit, PilotOperations.TalentActivate, player, new() { I32_1 = Mio, Int32_Array = first });
        player.Profile.Level = 15;
        Refuses(
            ErrorCode.GirlTalentUnlockNoCondition, PilotOperations.TalentActivate, player,
            new() { I32_1 = Mio, Int32_Array = first });

        // Ten are asked for with cores for seven, so the first seven are activated and the request
        // still succeeds.
        player.Stow(new(Core, 7));
        PilotOperations.TalentActivate(player, new() { I32_1 = Mio, Int32_Array = first });
        Assert.Equal((1, 0), (mio.TalentLayer, player.CountOf(Core)));
        Assert.Equal(first[..7], mio.TalentID);

        player.Stow(new(Core, 10));
        var power = player.MechaOf(mio).BattlePower;
        // The same ten are sent again; those already active cost nothing more, and the last three
        // complete the layer.
        PilotOperations.TalentActivate(player, new() { I32_1 = Mio, Int32_Array = first });
        Assert.Equal((1, 10), (mio.TalentLayer, mio.TalentID.Count));
        Assert.True(player.MechaOf(mio).BattlePower > power);
        Refuses(
            ErrorCode.GirlTalentUnlockNoCondition, PilotOperations.TalentActivate, player,
            new() { I32_1 = Mio, Int32_Array = second });
        // A full first layer is not enough: the second stays shut until she has reached a
        // sufficient level, and 10 will do.
        mio.Level = 10;
        PilotOperations.TalentActivate(player, new() { I32_1 = Mio, Int32_Array = second });
        // Of the ten cores three went into the first layer. The other seven, at one a talent, are
        // either still in hand or in the second layer, so the sum is 7 and less 3 it is 4.
        // TalentID lists only the current layer.
        Assert.Equal((2, 4), (mio.TalentLayer, player.CountOf(Core) + mio.TalentID.Count - 3));
        // Talent 10 is no longer in the list, but counts as active because its layer lies below
        // the current one.
        Assert.True(DataTools.JugeTalentActive(mio, 10));
    }

    [Fact]
    public void Whoever_comes_aboard_is_complete_and_not_far_behind()
    {
        var player = NewPlayer();
        player.Profile.Level = 20;
        foreach (var row in GirlTools.Crew)
            player.Enlist(row.ID);
        // The new player has Mio and 13 from the beginning; enlisting the crew must not give her a
        // second record of either.
        Assert.Equal(24, player.All<ProtoGirl>().Count);
        Assert.All(player.All<ProtoGirl>(), pilot =>
        {
            var mecha = player.MechaOf(pilot);
            Assert.Equal([1, 2, 3, 4, 5], pilot.NatureDic.Keys.Order());
            // Five natures are there from the first day, but only one level among them all.
            Assert.Equal(1, pilot.NatureDic.Values.Sum(nature => nature.AttrLvl));
            Assert.Equal((SkillsAtFirst(pilot), 4), (pilot.SkillLeveList.Count, mecha.Widgets.Count));
            // Those two came while the player was at the beginning and stay at level 1. The others
            // join at 16, four below the player's 20.
            Assert.Equal(pilot.Id is Mio or 13 ? 1 : 16, pilot.Level);
            Assert.True(pilot.Id is Mio or 13 || mecha.BattlePower is > 1300 and < 2600, $"{pilot.Id}: {mecha.BattlePower}");
        });

        // Those whom everybody hopes for keep their last skill for their second star.
        static int SkillsAtFirst(ProtoGirl pilot) => pilot.Id is 17 or 18 or 30 or 34 or 35 ? 3 : 4;
    }

    [Fact]
    public void Books_teach_base_skills_and_a_slip_changes_those_in_use()
    {
        const int firstBook = 2021, slip = 2036;
        var player = NewPlayer();
        var mio = player.All<ProtoGirl>().Require(Mio);
        for (var book = firstBook; book < firstBook + 5; book++)
        {
            player.Stow(new(book, 1));
            BaseSkillOperations.GirlLearnSkill(player, new() { I32_1 = Mio, I32_2 = book });
        }

        int[] learnt = [7, 12, 21, 27, 35];
        // Skill 29 was hers already. Four can be in use, so the first three learnt fill the free
        // places, and 27 and 35 wait among the unused.
        Assert.Equal([29, 7, 12, 21], mio.UsedSkillIDs);
        Assert.Equal([27, 35], mio.UnusedSkillIDs);
        player.Stow(new(firstBook, 1));
        // A book for a skill that she already knows is refused.
        Refuses(ErrorCode.ParamError, BaseSkillOperations.GirlLearnSkill, player, new() { I32_1 = Mio, I32_2 = firstBook });

        RequestOperation wanted = new() { I32_1 = Mio, Int32_Array = [35, 7] };
        Refuses(ErrorCode.ItemNumNotEnough, BaseSkillOperations.SwitchUsedMCVSkill, player, wanted);
        player.Stow(new(slip, 2));
        // One skill twice, a skill she has not learnt, and five known ones where four is the most.
        foreach (var nonsense in new int[][] { [1, 1], [99], learnt })
            Refuses(ErrorCode.ParamError, BaseSkillOperations.SwitchUsedMCVSkill, player,
                new() { I32_1 = Mio, Int32_Array = nonsense });
        BaseSkillOperations.SwitchUsedMCVSkill(player, wanted);
        Assert.Equal([35, 7], mio.UsedSkillIDs);
        // Six skills are known and two are in use, which leaves four. One of two slips is gone, so
        // the refused requests cost none.
        Assert.Equal((4, 1), (mio.UnusedSkillIDs.Count, player.CountOf(slip)));
    }

    /// <summary>
    /// Gives more gold, stubs and notes than the climbs use up, so that only the certificates and
    /// the seal are counted out exactly.
    /// </summary>
    private static void Stock(Player player)
    {
        player.Stow(new(Gold, 1_000_000));
        foreach (var item in new[] { 6012, 2003, 2004, 2005 })
            player.Stow(new(item, 500));
    }
}
