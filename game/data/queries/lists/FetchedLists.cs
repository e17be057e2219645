namespace Tideward.Data;

/// <summary>Lists are fetched when a page first needs them, and then cached; later answers update them.</summary>
public static class FetchedLists
{
    extension(DataTools)
    {
        /// <summary>Whether it has been asked for in this session, and its last request answered.</summary>
        public static bool HasOperation(OperationCode op) => DataCenter.Data.getedDataOperations.GetValueOrDefault(op) == 1;

        /// <summary>Whether it has been asked for, and not refused.</summary>
        public static bool CheckOperation(OperationCode op) => DataCenter.Data.getedDataOperations.ContainsKey(op);

        /// <summary>Whoever needs one from now on fetches it anew. One that is on its way still counts.</summary>
        public static void ForgetLists()
        {
            foreach (var list in DataCenter.Data.getedDataOperations.Keys)
                ForgetList(list);
        }

        public static void ForgetList(OperationCode op)
        {
            if (HasOperation(op))
                DataCenter.Data.getedDataOperations.Remove(op);
        }

        /// <summary>
        /// Calls back when the list has arrived, at once if it already has. Returns the request only when one was sent.
        /// </summary>
        public static HttpManager.Operation? GetServerData(
            OperationCode op, Action? callbackAction = null, Action? startCallBackAction = null, bool waitLoading = false)
        {
            startCallBackAction?.Invoke();
            var wasAsked = DataCenter.Data.getedDataOperations.TryGetValue(op, out var answered);
            if (answered == 1)
            {
                callbackAction?.Invoke();
                return null;
            }

            if (callbackAction is not null)
                GetServerDataCallBack(op, callbackAction);
            return wasAsked ? null : ServerManager.GetDataByOperationCode(op, waitLoading);
        }

        public static void GetServerDataCallBack(OperationCode op, Action callbackAction)
        {
            var message = AnswerMessages.Namesake(op) ?? throw new ArgumentException($"No message announces {op}.", nameof(op));
            MessageCenter.AddListener(message, Once);

            void Once()
            {
                MessageCenter.RemoveListener(message, Once);
                callbackAction();
            }
        }
    }
}
