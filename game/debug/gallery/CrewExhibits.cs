/*
 * Fills the gallery's samples for pilots, their gear and the pages around them. When an exhibit is
 * shown, its delegate looks up parts of the sample, fills them from table rows or from pieces made
 * by SamplePieces, and offers buttons whose closures hold the exhibit's state. The tables must
 * therefore be loaded first. Cycle steps through rows from one press to the next. Some delegates
 * also write sample entries into the shared DataCenter.Data, because the widgets are given ids
 * rather than the objects themselves.
 */
using Tideward.Features.Garage;
using Tideward.Features.Harbour;

namespace Tideward.Debugging;

/// <summary>What the pages of pilots and their equipment share.</summary>
internal static class CrewExhibits
{
    /// <summary>
    /// Id of the pilot that samples fall back on. Mio + 1 serves as a second pilot, so the tables
    /// need rows for both.
    /// </summary>
    private const int Mio = 12;

    public static Exhibit[] All =>
    [
        Exhibit.Of<EquipPreviewUI>("A mecha drawn from the pieces that its pilot wears.", (preview, show) =>
        {
            // The cycle is shared by the first Fill and the button, so the sample opens with the
            // first suit and the first press shows the second.
            var suits = new Cycle<SuitData>(DatasManager.Gets<SuitData>());
            var model = DataTools.GetGirlSkinDataByGrilId(Mio)!.ModelID;
            preview.Fill(model, suits.Next);
            show.Offer("Suit", () => preview.Fill(model, suits.Next));
            show.Offer("Weapon", () => preview.Mecha.changer.SetEquipID(DatasManager.Get<WidgetData>(30091)!.Model));
            show.Offer("Choose", () => preview.Mecha.changer.SetSelectEquip(WidgetType.Lorica));
            show.Watch(() => preview.Mecha.weapon?.equipInfo.prefab ?? "");
        }),
        new("HangarHall", "The hall with two bays, the right one in its lamp.", show =>
        {
            // The index tells the bays apart: bay 0 gets pilot 12 with pieces 30141 to 30144, bay
            // 1 gets pilot 13 with pieces 30151 to 30154. Slots count from 1 in the ids but from 0
            // in WidgetType, hence the subtraction.
            foreach (var (index, preview) in show.Node.GetAllBelow<EquipPreviewUI>().Index())
            {
                preview.Fill(new GirlCreation
                {
                    girlSkinData = DataTools.GetGirlSkinDataByGrilId(Mio + index)!,
                    protoWidgets = Enumerable.Range(1, 4).ToDictionary(
                        slot => (WidgetType)(slot - 1), slot => new ProtoWidget { WidgetConfigId = 30140 + 10 * index + slot }),
                });
                // Bay 0 stands at 0.5 and bay 1 at full brightness, 1.
                preview.Mecha.Brightness = 0.5f + index * 0.5f;
                show.Offer($"Out{index}", preview.Mecha.StepOut);
                // Board returns a routine that has to be run, here on the preview, while StepOut
                // is called directly. The loop variables are new in each round, so each button
                // keeps its own bay.
                show.Offer($"In{index}", () => preview.Run(preview.Mecha.Board()));
            }
        }),
        new(nameof(BattleCutInUI), "The moment of a great skill: every pilot in every outfit, over the whole window.", show =>
        {
            // Skins whose Stance resource does not exist are left out, as the cut-in could not
            // draw them.
            var skins = DatasManager.Gets<GirlSkinData>().Where(skin => Game.HasResource(skin.Stance));
            var outfits = new Cycle<GirlSkinData>([.. skins]);
            show.Offer("Next", () => Cut(outfits.Next, facesRight: true));
            show.Offer("Left", () => Cut(outfits.Next, facesRight: false));

            void Cut(GirlSkinData skin, bool facesRight)
            {
                var closeup = Game.instance.resourcePool.Spawn("CutIn")!.Get<BattleCutInUI>()!;
                // Hung under the gallery view instead of the sample, so that it can cover the
                // whole window. It is thus no child of the stage, which is emptied when another
                // exhibit is chosen, and relies on End to finish.
                closeup.Node.SetParent(show.Node.GetAbove<GalleryView>()!.Node, keepWorld: false);
                // The name takes two lookups: the first entry of the skin's skill array leads to a
                // skill id, and that id to the row with the name.
                var skill = DatasManager.DataUtils.GetSkillArrayData(skin.SkillArray[0, 0], 1)!.SkillID;
                var name = DatasManager.Get<TrunkSkillData>(skill)!.TrunkSkillName;
                closeup.Play(skin, DatasManager.Get<GirlData>(skin.GirlId)!.Name, name, facesRight);
                show.Report(skin.Figure);
                // The close-up does not end by itself here; End is called 0.85 seconds after Play.
                Game.instance.CallDelayEvent(0.85f, closeup.End);
            }
        }),
        Exhibit.Of<GarageJumpPath>("A lamp follows a way of three legs.", (path, show) =>
        {
            var lamp = show.Part<Image>("Lamp").Node;
            // Remembered once, before any leap, so that each press starts from the same place and
            // not from where the last flight ended.
            var start = lamp.Position;
            show.Offer("Leap", () =>
            {
                lamp.Position = start;
                path.StartTween(null, lamp, () => show.Report("before the seat"), () => show.Report("seated"));
            });
        }),
        Exhibit.Of<GarageLevelup>("One piece makes another stronger.", (flight, show) =>
            show.Offer("Play", () => flight.Run(flight.Play()))),
        new("Machine", "The five machines that change a mecha's pieces.", show =>
        {
            var machines = show.Node.GetAllBelow<Skeleton>();
            // The machines are looked up once and all play the same motion. Only "attack3" loops;
            // the others run through once.
            foreach (var motion in new[] { "attack1", "attack3", "attack9" })
                show.Offer(motion, () => Array.ForEach(machines, machine => machine.Play(motion, loop: motion == "attack3")));
        }),
        Exhibit.Of<GarageEquipWinCell>("Three hundred pieces, by all that a cell can say of one.", (_, show) =>
        {
            var list = show.Part<LoopList>("Pieces");
            // The callback is set before the data and Refresh, since it is what fills a cell. The
            // list hands over plain objects, so its data must hold nothing but ProtoWidget for the
            // cast to succeed.
            list.DataChangeCallback = (cell, piece) =>
                cell.Get<GarageEquipWinCell>()!.Refresh((ProtoWidget)piece, EquipSubType.AssaultWeapon);
            list.data = SamplePieces(300).ToArray();
            list.Refresh();
            show.Offer("Last", () => list.TweenToData(list.data[^1]!));
        }),
        Exhibit.Of<GarageEquipWinBigCell>("The card of a piece, held against the one before.", (card, show) =>
        {
            var pieces = new Cycle<ProtoWidget>([.. SamplePieces(30)]);
            card.Refresh(pieces.Next);
            // Arguments are evaluated before the call, so fakeProtoWidget is still the piece on
            // the card when it is passed as the one to compare with.
            show.Offer("Next", () => card.Refresh(pieces.Next, card.fakeProtoWidget, recommended: EquipSubType.AssaultWeapon));
            show.Offer("Strengthen", () =>
            {
                // Changes the card's own fakeProtoWidget, then has the card redraw from it. The
                // first Refresh above must have set it.
                card.fakeProtoWidget!.StrengthLevel++;
                card.FakeRefresh();
            });
        }),
        Exhibit.Of<NormalWidgetAttribute>("All that a piece says of itself; its suit opens.", (lines, show) =>
        {
            // The group names its chest piece only by id, so that piece is stored in DataCenter
            // under the same key before the lines are refreshed. The piece on show is passed
            // directly and needs no entry.
            var mecha = new ProtoWidgetGroup { GirlId = Mio, Widgets = { [WidgetType.Lorica] = "chest" } };
            DataCenter.Data.Widgets["chest"] = new ProtoWidget { Id = "chest", WidgetConfigId = 30142 };
            lines.RefreshAttribute(
                new ProtoWidget
                {
                    WidgetConfigId = 30141,
                    UseLevel = 12,
                    DeputyAttributes =
                    [
                        new() { AttributeName = "攻击加成", AttributeValue = 0.12f, Min = 0.05f, Max = 0.2f },
                        new() { AttributeName = "附加暴击", AttributeValue = 14, Min = 9, Max = 18 },
                    ],
                },
                mecha);
        }),
        Exhibit.Of<EquipWordbar>("A number that trembles when it changes.", (bar, show) =>
        {
            // Kept outside the button's delegate, so that presses add up: 120, 127, 134.
            var attack = 120;
            bar.Text("攻擊", $"{attack}");
            show.Offer("Change", () => bar.Text("攻擊", $"{attack += 7}"));
            show.Watch(() => $"{attack}");
        }),
        Exhibit.Of<EquipLevelUPManage>("What a piece gains from others that are fed to it.", (panel, show) =>
        {
            // ToList is needed because SamplePieces is lazy and would build new pieces on each
            // pass, losing the ids and levels that the loop below sets.
            var pieces = SamplePieces(12).Select((piece, index) => (Id: $"fed{index}", Piece: piece)).ToList();
            foreach (var (id, piece) in pieces)
            {
                (piece.Id, piece.Level, piece.UseLevel, piece.StrengthLevel) = (id, 1, 10, 3);
                // The panel is given ids only, so each piece must be found under its own id.
                DataCenter.Data.Widgets[id] = piece;
            }

            var fed = 0;
            Feed(anim: false);
            show.Offer("Feed", () =>
            {
                // Piece 0 is the one that gains, so at most the other 11 can be fed: presses lead
                // to 3, 6, 9 and then 11.
                fed = Math.Min(fed + 3, pieces.Count - 1);
                Feed(anim: true);
            });
            show.Offer("Clear", () =>
            {
                // The count goes back to 0 before Feed, which then shows the piece with nothing
                // fed to it and without the animation.
                fed = 0;
                panel.Clear();
                Feed(anim: false);
            });
            show.Watch(() => $"+{panel.GetCalLevel()}");

            // Skips piece 0, which is the target, and passes the ids of the next ones as its food.
            void Feed(bool anim) =>
                panel.RefreshWidgetInfo(pieces[0].Id, [.. pieces.Skip(1).Take(fed).Select(piece => piece.Id)], anim);
        }),
        new(nameof(EquipPage), "A piece that has been won, on a page of its own.", show =>
            show.Offer("Open", () => OLUIPage.ShowPage<EquipPage>(30141))),
        Exhibit.Of<BackPackCell>("Items, pieces and rewards, each with its count.", (first, show) =>
        {
            first.Refresh(new ProtoItem { Id = ItemIds.Gold, Num = 1200 });
            // The last of eight has index 7, which makes it level 59, strength 4, quality 4 and
            // not locked.
            show.Part<BackPackCell>("Piece").Refresh(SamplePieces(8).Last());
            show.Part<BackPackCell>("Taken").ShowDropItem(3001, 2, taken: true);
        }),
        Exhibit.Of<PilotCell>("A pilot as a flag and as a face, with news and where she is.", (flag, show) =>
        {
            var pilots = GirlTools.Crew;
            flag.Show(pilots[0], level: 12, starLevel: 3);
            flag.HasNews = true;
            var others = show.Node.GetAllBelow<PilotCell>()[1..];
            // The flag shows pilot 0, so the other cells begin with pilot 1 and wrap round if
            // there are more cells than pilots. Their levels fall from 11.
            foreach (var (index, cell) in others.Index())
                cell.Show(pilots[(index + 1) % pilots.Length], level: 11 - index, starLevel: 2);
            others[0].Status = "跑船";
            flag.button.OnClick = _ => flag.Chosen = !flag.button.Selected;
        }),
        Exhibit.Of<ListHead>("Tabs, order and direction of a list. The last two are remembered.", (head, show) =>
        {
            head.Open(kind: 0, ListLabels.Distances);
            // Subscribed after Open, so that a change raised while opening is not reported.
            head.Changed += () =>
                show.Report($"tab {head.Tab}, order {head.Order}, {(head.Descending ? "most" : "least")} first");
        }),
        Exhibit.Of<GarageProperties>("Glides from one shape to the next. One hundred reaches the net's edge.", (chart, show) =>
        {
            var shapes = new Cycle<float[]>([[0.82f, 1.06f, 1.1f, 1.16f, 0.86f], [1.3f, 0.74f, 0.74f, 0.76f, 1.44f]]);
            chart.SetAttributes(shapes.Next, 50);
            chart.SetText([3930, 246, 326, 388, 476]);
            show.Offer("Morph", () => chart.DOAttributes(shapes.Next, 0.5f, 50));
            show.Watch(() => string.Join(' ', chart.Attributes.Select(value => $"{value:0}")));
        }),
        Exhibit.Of<HousePilot>("What people do in the base when nobody looks, and where they sleep.", (pilot, show) =>
        {
            var acts = new Cycle<MCVIdleData>(DatasManager.Gets<MCVIdleData>());
            var beds = new Cycle<MCVBedData>(DatasManager.Gets<MCVBedData>());
            show.Offer("Next", () =>
            {
                // Reading Next moves the cycle on, so the row is kept in a local for all its uses.
                var act = acts.Next;
                // Room, pilot and place are set before the act begins, as Perform plays on whoever
                // the pilot has become.
                Enter(act.Act, act.GirlID, act.X, 0);
                pilot.Perform(act);
                show.Report(act.Sees);
            });
            show.Offer("Bed", () =>
            {
                var bed = beds.Next;
                // Beds name no pilot, so Mio lies in each of them. They bring their own height,
                // while the acts above use 0.
                Enter(bed.Act, Mio, bed.X, bed.Y);
                pilot.Lie(bed);
            });

            // Puts a pilot into the room of an act. A pilot id of 0 stands for nobody in
            // particular and becomes Mio.
            void Enter(string room, int who, int x, int y)
            {
                const float scale = 2, floor = -76;
                // The room is found by its SpecialAct, so each act or bed that is shown needs a
                // room row with the same name.
                var row = Array.Find(DatasManager.Gets<MCVRoomData>(), each => each.SpecialAct == room)!;
                show.Part<Image>("Room").Sprite = Game.Load<Sprite>(row.RoomImage);
                var id = who == 0 ? Mio : who;
                pilot.Become(new ProtoGirl { Id = id, CurrentSKinId = DatasManager.Get<GirlData>(id)!.BasicSkin });
                // Table places are shifted to the floor and then doubled: (10, 0) becomes (20,
                // -152). The parent's box is moved, not the pilot's own node.
                pilot.Node.Parent!.Get<Box>()!.At = new Vector2(x, y + floor) * scale;
            }
        }),
        Exhibit.Of<GradePlate>("Every quality on its colour."),
        Exhibit.Of<HoldRepeat>("Goes on pressing a button that is held.", (hold, show) =>
        {
            var presses = 0;
            hold.Node.Get<Button>()!.OnClick = _ => show.Report($"{++presses}");
        }),
        new("UseItemAlertPage", "Asks before an item is spent.", show =>
        {
            var question = new UseItemData(ItemIds.Diamonds, 100, "要用鹽晶，讓大家都插隊嗎？", () => show.Report("paid"));
            show.Offer("Open", () => OLUIPage.ShowPage<UseItemAlertPage>(question));
        }),
        new("ItemUseAlertPage", "How many of a gift she gets.", show =>
        {
            var gift = new ItemUseAlertPage.InitData(new ProtoItem { Id = 3032, Num = 10 }, Mio, maxLevelNeedCount: 4);
            show.Offer("Open", () => OLUIPage.ShowPage<ItemUseAlertPage>(gift));
        }),
        new("QuickFormationPage", "Two teams for a challenge; one pilot is down, and shield bearers may not come.", show =>
        {
            // Gives each pilot of the crew a level and a widget group. The id as text links the
            // two entries, and numbers derived from it are easy to check: pilot 12 has level 12
            // and power 240.
            foreach (var row in GirlTools.Crew)
            {
                DataCenter.Data.Girls[row.ID] = new ProtoGirl
                {
                    Id = row.ID,
                    CurrentSKinId = row.BasicSkin,
                    Level = row.ID,
                    WidgetGroupId = $"{row.ID}",
                };
                DataCenter.Data.WidgetGroup[$"{row.ID}"] = new ProtoWidgetGroup { GirlId = row.ID, BattlePower = 20 * row.ID };
            }

            // Team 1 already holds pilots 12 and 13, and pilot 13 has no health left, which makes
            // her the one who is down.
            QuickFormationTools.SaveQFGirlBattleInfo(
                new() { [1] = new() { BattleGroupId = 1, Girls = [Mio, Mio + 1] } },
                new() { [Mio + 1] = new() { Hp = 0 } },
                maxGroupNum: 2);
            // The callback reports the chosen teams, parted by bars, and must call done to hand
            // control back. The list after it holds the professions that are kept out.
            var asked = QuickFormationData.Create(2, (teams, done) =>
            {
                show.Report(string.Join(" | ", teams.Values.Select(team => string.Join(' ', team.Girls))));
                done();
            }, [(byte)ProfessionType.Guardian]);
            show.Offer("Open", () => OLUIPage.ShowPage<QuickFormationPage>(asked));
        }),
    ];

    /// <summary>
    /// Makes pieces by arithmetic on the index alone, so that samples look varied yet are the same
    /// each time. The result is lazy: every pass over it creates new objects.
    /// </summary>
    private static IEnumerable<ProtoWidget> SamplePieces(int count)
    {
        var rows = DatasManager.Gets<WidgetData>();
        // The steps differ so that the traits mix: quality runs 0, 2, 4, 1, 3, strength 0, 4, 8,
        // and the level drops by one every five pieces, from 60 to 1 for the last of 300. Index 2
        // is the first with a module, a heresy break (2) and a quality upgrade. The widget table
        // must not be empty, because its length is the divisor.
        return Enumerable.Range(0, count).Select(index => new ProtoWidget
        {
            Id = $"{index + 1}",
            WidgetConfigId = rows[index * 4 % rows.Length].ID,
            QualityType = (WidgetQualityType)(index * 7 % 5),
            Level = 60 - index / 5,
            StrengthLevel = index % 3 * 4,
            Locked = index % 5 == 1,
            HeresyBreakLevel = index % 4 == 2 ? index % 5 : 0,
            ModuleLevel = index % 4 == 2 ? 1 : 0,
            QualityUpTimes = index % 8 == 2 ? 1 : 0,
        });
    }

    /// <summary>Hands out the entries of a list one after another, and begins again.</summary>
    private sealed class Cycle<T>(IReadOnlyList<T> entries)
    {
        private int next;

        /// <summary>
        /// Each read moves on by one, and the remainder wraps it: three entries give 0, 1, 2, 0. An
        /// empty list makes the read throw.
        /// </summary>
        public T Next => entries[next++ % entries.Count];
    }
}
