namespace Paperlight;

public static partial class CardStatus
{
    /// <summary>What the nodes of a grade are worth. By default there are none.</summary>
    public struct CardRealStatusRankInfo
    {
        public int rank;
        public Lenient.List<Node>? node;

        /// <summary>One step within a grade. It raises a second stat too when no node of the grade has that one.</summary>
        public struct Node
        {
            public StatusupParam param;
            public int value;

            /// <summary><see cref="StatusupParam.None"/> when <see cref="sub_value"/> does not count.</summary>
            public StatusupParam sub_param;
            public int sub_value;

            internal readonly int GetValue(StatusupParam stat) => (param == stat ? value : 0) + (sub_param == stat ? sub_value : 0);
        }
    }
}
