/*
 * Folds the blocks about the account into the model in DataCenter.Data, from the player record and
 * inventory to jobs, shop, mail and friends. DataCenter.Receive brings each block to Fold, whose
 * switch either stores it directly through RecordBlock or hands it to a private method; a kind
 * without a case here passes through untouched. Where something has to be recognised as new or
 * changed, the block is compared with the held maps first and stored afterwards, and that order
 * must stay. What comes with the login is not marked as new. The class keeps no state of its own.
 */
namespace Tideward.Data;

/// <summary>Folds the blocks about the player, her belongings and her friends.</summary>
internal static class AccountFold
{
    /// <summary>
    /// Read afresh at each use, because DataCenter.Reset replaces the model. A reference kept in a
    /// field would go on filling the old one.
    /// </summary>
    private static DataCenter_Data Model => DataCenter.Data;

    public static void Fold(DataTypes kind, RecordBlock block, OperationCode operation)
    {
        switch (kind)
        {
            case DataTypes.ProtoPlayer:
                FoldPlayer(block, operation);
                break;
            case DataTypes.ProtoPang:
                // Only the first ping of the block counts, and an empty block is ignored.
                if (block.First<ProtoPang>() is { } pang)
                    DataCenter.ReceivePang(pang);
                break;
            case DataTypes.ProtoTodayTotalInfo:
                block.FirstInto(ref Model.todayTotalInfo);
                break;
            case DataTypes.ProtoDailyFlag:
                // Sent only when a record has come, and after it is stored, so listeners read the
                // new flags from the model.
                if (block.FirstInto(ref Model.protoDailyFlag))
                    MessageCenter.Dispatch(MsgType.GetProtoDailyFlag);
                break;
            case DataTypes.ProtoPlayerInfo:
                block.Into(Model.protoPlayerInfo, r => r.ConfigId);
                break;
            case DataTypes.ProtoHistoryView:
                block.FirstInto(ref Model.protoHistoryView);
                break;
            case DataTypes.ProtoGirl:
                block.Into(Model.Girls, r => r.Id);
                break;
            case DataTypes.ProtoWidget:
                FoldWidgets(block, operation);
                break;
            case DataTypes.ProtoWidgetGroup:
                block.Into(Model.WidgetGroup, r => r.Id);
                break;
            case DataTypes.ProtoBattleGroup:
                block.Into(Model.BattleGroup, r => r.Id);
                break;
            case DataTypes.ProtoItem:
                FoldItems(block, operation);
                break;
            case DataTypes.ProtoViewItem:
                // Replaces the list, so awards of an earlier answer that nobody has taken are
                // dropped.
                Model.protoView = block.All<ProtoViewItem>();
                break;
            case DataTypes.ProtoCollect:
                block.Into(Model.protoCollects, r => r.Id);
                // Before the tables are loaded this call returns at once. FixDataError makes up
                // for it later from Model.protoCollects, so the records must be stored there in
                // either case.
                DataCenter.IndexCollection(block.All<ProtoCollect>());
                break;
            case DataTypes.ProtoCG:
                FoldBackgrounds(block);
                break;
            case DataTypes.ProtoRecruit:
                // Has to run before the block is stored: a job counts as new because its id is
                // still missing from the map.
                NoteNewJobs(block, operation);
                block.Into(Model.Recruits, r => r.Id, r => r.State == ObjState.Deleted);
                break;
            case DataTypes.ProtoBuild:
                NoteNewJobs(block, operation);
                block.Into(Model.protoBuild, r => r.Id, r => r.State == ObjState.Deleted);
                break;
            case DataTypes.ProtoTenRecruit:
                block.Into(Model.protoTenRecruits, r => r.Id);
                break;
            case DataTypes.ProtoEffectiveTenRecruitTime:
                // One record carries a list of offers, so the lists are joined and each offer is
                // stored under its own ID.
                foreach (var offer in block.All<ProtoEffectiveTenRecruitTime>().SelectMany(r => r.EffectiveCfgs))
                    Model.ProtoTenRecruitConfig[offer.ID] = offer;
                break;
            case DataTypes.ProtoSuitDevelop:
                // An empty block sets the member to null here, which FirstInto would not do.
                Model.protoSuitDevelop = block.First<ProtoSuitDevelop>();
                break;
            case DataTypes.ProtoShopItem:
                block.Into(Model.protoShop, r => r.Id, r => r.State == ObjState.Deleted);
                break;
            case DataTypes.ProtoShopItemLikeInfo:
                block.Into(Model.protoShopItemLikeInfos, r => r.Id);
                break;
            case DataTypes.ProtoCharge:
                block.Into(Model.protoCharges, r => r.Id);
                break;
            case DataTypes.ProtoMail:
                block.Into(Model.protoMail, r => r.Id, r => r.IsDeleted);
                break;
            case DataTypes.ProtoNotice:
                block.Into(Model.protoNotice, r => r.Id);
                break;
            case DataTypes.ProtoRanking:
                // Without this, a ranking of 50 that follows one of 100 would keep the old places
                // 51 to 100.
                Model.protoRankings.Clear();
                block.Into(Model.protoRankings, r => r.Rank);
                break;
            case DataTypes.ProtoFriend:
                FoldFriends(block);
                break;
            case DataTypes.ProtoFriendInfo:
                FoldFriendCards(block, operation);
                break;
        }
    }

    private static void FoldPlayer(RecordBlock block, OperationCode operation)
    {
        // Before the new record is stored: listeners compare it with the one they have been showing.
        MessageCenter.Dispatch(MsgType.ProtoItemChanged);
        // A block without a player still sends the event above, but leaves the held player alone.
        if (block.First<ProtoPlayer>() is not { } player)
            return;

        // The mission id held until now is kept only if it really moves: going from 12 to 13
        // stores 12, while 13 to 13 leaves the stored value alone. At login there is no step to
        // show, and before the first answer User is still null, which the pattern also covers.
        if (operation != OperationCode.Login && Model.User is { } held && held.NewUnlockMissionId != player.NewUnlockMissionId)
            UICommonData.oldUnlockMissionId = held.NewUnlockMissionId;
        Model.User = player;
    }

    private static void FoldWidgets(RecordBlock block, OperationCode operation)
    {
        // Keeps the local marks in step with the block. A deleted piece, or one that belongs to a
        // group, loses its mark; a piece outside any group whose id is not yet held gains one,
        // except at login, when the whole inventory would look new.
        foreach (var widget in block.All<ProtoWidget>())
        {
            if (widget.State == ObjState.Deleted)
                LocalUserStorage.SeeInStores(widget);
            if (widget.State == ObjState.Deleted || widget.WidgetGroupId.Length > 0)
                LocalUserStorage.RemoveProtoWidget(widget);
            else if (operation != OperationCode.Login && !Model.Widgets.ContainsKey(widget.Id))
                LocalUserStorage.AddNewProtoWidget(widget);

            // If the block brings several pieces, the id of the last one stays.
            if (operation == OperationCode.CompleteBuildWidget)
                Model.DevelopWidetId = widget.Id;
        }

        // Stored only after the loop, which needs the map as it was before this block to tell new
        // pieces from known ones.
        block.Into(Model.Widgets, r => r.Id, r => r.State == ObjState.Deleted);
    }

    private static void FoldItems(RecordBlock block, OperationCode operation)
    {
        // The same rule as for widgets, without groups: deleted items lose their mark, unknown
        // ones gain it outside the login.
        foreach (var item in block.All<ProtoItem>())
        {
            if (item.State == ObjState.Deleted)
                LocalUserStorage.RemoveProtoItem(item);
            else if (operation != OperationCode.Login && !Model.Items.ContainsKey(item.Id))
                LocalUserStorage.AddNewProtoItem(item);
        }

        block.Into(Model.Items, r => r.Id, r => r.State == ObjState.Deleted);
        // Sent after storing, so listeners read the new items; it goes out for an empty block as
        // well.
        MessageCenter.Dispatch(MsgType.ProtoItemChanged);
    }

    private static void FoldBackgrounds(RecordBlock block)
    {
        // With nothing held yet, this is the first delivery, and its backgrounds are not news to
        // the player. Later blocks keep the flag the server sent.
        if (Model.protoCgs.Count == 0)
            block.All<ProtoCG>().ForEach(background => background.IsNew = false);
        block.Into(Model.protoCgs, r => r.Id);
    }

    private static void NoteNewJobs(RecordBlock block, OperationCode operation)
    {
        // Only answers to the operations that start jobs are looked at. A job that arrives with
        // any other answer, such as the login, is stored without a mark.
        if (operation is OperationCode.RecruitGirl or OperationCode.TenRecruitAction)
        {
            // With jobs a and b held and b and c in the block, only c is added to NewRecruits. The
            // query runs inside UnionWith, while the map still has its old keys.
            var started = block.All<ProtoRecruit>().Where(job => job.State != ObjState.Deleted).Select(job => job.Id);
            DataCenter.NewRecruits.UnionWith(started.Except(Model.Recruits.Keys));
        }
        else if (operation is OperationCode.BuildWidget or OperationCode.LimitBuildWidget)
        {
            var started = block.All<ProtoBuild>().Where(job => job.State != ObjState.Deleted).Select(job => job.Id);
            DataCenter.NewBuilds.UnionWith(started.Except(Model.protoBuild.Keys));
        }
    }

    private static void FoldFriends(RecordBlock block)
    {
        // Collects the relation types that the block affects, both old and new. When a request
        // becomes a friend, the record adds Friend and the held one adds ByRequest, so both lists
        // are told to refresh.
        HashSet<FriendTypes> touched = [];
        foreach (var friend in block.All<ProtoFriend>())
        {
            touched.Add(friend.FriendType);
            // A deleted relation takes its card with it; its type is the one the record itself
            // carries.
            if (friend.State == ObjState.Deleted)
                Model.protoFriendInfos.Remove(friend.Id);
            else if (Model.protoFriends.TryGetValue(friend.Id, out var held))
                touched.Add(held.FriendType);
        }

        // Comes after the loop, which reads the old types from the map, and before the events,
        // whose listeners should find the new relations.
        block.Into(Model.protoFriends, r => r.Id, r => r.State == ObjState.Deleted);
        if (touched.Contains(FriendTypes.Friend))
            MessageCenter.Dispatch(MsgType.ProtoFriends);
        if (touched.Contains(FriendTypes.ByRequest))
            MessageCenter.Dispatch(MsgType.ProtoFriendsRequest);
        if (touched.Contains(FriendTypes.Shield))
            MessageCenter.Dispatch(MsgType.ProtoFriendsBlock);
    }

    private static void FoldFriendCards(RecordBlock block, OperationCode operation)
    {
        // The error is only logged. The records that are cards are still folded below.
        if (block.HasOtherThan<ProtoFriendInfo>())
            Log.Error("空ProtoFriendInfo数据");

        // Among those found may be the card of a neighbour who has become a friend in this very moment.
        block.Into(Model.protoFriendInfos, r => r.Id);
        // Other operations stop here, so the results of the last search stay as they are.
        if (operation is not (OperationCode.SearchFriend or OperationCode.RecommendFriend))
            return;
        // Results replace those of the search before; a search that finds nobody leaves the map
        // empty.
        Model.protoFriendSearchInfos.Clear();
        block.Into(Model.protoFriendSearchInfos, r => r.Id);
    }
}
