namespace Vimra.Game;

/// <summary>A guide through the lobby: when it is due, where it begins, and the script that it plays.</summary>
public class TUTORIAL_DATA
{
    [Column("Id")]
    public int id;

    /// <summary>Guides are tried in this order, the lowest number first.</summary>
    [Column("Order")]
    public int order;

    /// <summary>The number of the section from which the guide goes on after a new login, from 1.</summary>
    [Column("RestartIndex")]
    public int reStartIndex;

    /// <summary>The name of the file with the script.</summary>
    [Column("TutorialFile"), ZeroIsNone]
    public string tutorialFile = "";

    /// <summary>Whether things that the guide teaches to buy are free meanwhile.</summary>
    [Column("Is_Free")]
    public bool isFree;

    /// <summary>Whether the guide counts as seen as soon as it has begun.</summary>
    [Column("Is_StartEnd")]
    public bool isStartEnd;

    /// <summary>Whether the main menu begins the guide when it is due, wherever it plays.</summary>
    [Column("Is_LobbyCheck")]
    public bool isLobbyCheck;

    /// <summary>The milestone that the platform is told when the guide begins.</summary>
    [ZeroIsNone]
    public string LogEventKey = "";

    /// <summary>Whether the player can break the guide off.</summary>
    [Column("Is_Skip")]
    public bool isSkip;

    /// <summary>The conditions, of which one is enough.</summary>
    [NoColumn]
    public List<TUTORIAL_CONDITION_DATA> condition = [];

    /// <summary>The screen on which the guide begins; Max for any.</summary>
    [NoColumn]
    public TUTORIAL_DATA_LIST.TutorialStartPage startPage;

    /// <summary>The screen on which the guide goes on after a new login; Max for any.</summary>
    [NoColumn]
    public TUTORIAL_DATA_LIST.TutorialStartPage reStartPage;

    /// <summary>Whether the guide begins on its page, once, without any conditions.</summary>
    [NoColumn]
    public bool isNonCondition;
}

/// <summary>A condition of a guide, and the stage, level or the like that it asks for.</summary>
public sealed record TUTORIAL_CONDITION_DATA(TUTORIAL_DATA_LIST.TutorialConditionCode code, int value);

/// <summary>The guides of the lobby in the order in which they are tried, with their scripts.</summary>
public sealed partial class TUTORIAL_DATA_LIST : DataClassParent
{
    /// <summary>All guides by id, in the order in which they are tried.</summary>
    public OrderedDictionary<int, TUTORIAL_DATA> dic = [];

    /// <summary>The ids of the guides that have a condition, in the order in which they are tried.</summary>
    public Dictionary<TutorialConditionCode, List<int>> m_DicCode = [];

    /// <summary>The ids of the guides that begin on a screen, in the order in which they are tried.</summary>
    public Dictionary<TutorialStartPage, List<int>> m_DicStartPage = [];

    /// <summary>The scripts of the guides that have one, by the guide's id.</summary>
    public Dictionary<int, List<TutorialSectionData>> m_DicTutorial = [];

    protected override void Load()
    {
        dic = [];
        m_DicCode = [];
        m_DicStartPage = [];
        m_DicTutorial = [];
        var rows = TableReader.Read("TutorialData", (Cells row) => row.id).Values;
        foreach (var row in rows.Where(static it => !it.IsOff).OrderBy(static it => it.order))
        {
            row.Finish();
            dic.Add(row.id, row);
            foreach (var code in row.condition.Select(static it => it.code).Distinct())
                m_DicCode.GetOrAdd(code).Add(row.id);
            m_DicStartPage.GetOrAdd(row.startPage).Add(row.id);
            ReadScript(row);
        }
    }

    void ReadScript(TUTORIAL_DATA row)
    {
        if (row.tutorialFile.Length == 0)
            return;
        if (GetTutorialSectionData(PLAY_DATA.GetStringReaderText(row.tutorialFile)) is { Count: > 0 } sections)
            m_DicTutorial.Add(row.id, sections);
    }

    /// <summary>A guide as it stands in the table, with the names of its conditions and screens.</summary>
    sealed class Cells : TUTORIAL_DATA
    {
        public string[] ConditionCode = [];

        /// <summary>The value of each condition.</summary>
        public int[] Value = [];

        [ZeroIsNone]
        public string StartPage = "";

        [ZeroIsNone]
        public string ReStartPage = "";

        /// <summary>Whether the guide is switched off, by a condition of 0.</summary>
        public bool IsOff => ConditionCode.Contains("0");

        public void Finish()
        {
            for (int i = 0; i < ConditionCode.Length; i++)
                if (ConditionCode[i].Length > 0)
                    condition.Add(
                        new(
                            MemberNames.Named<TutorialConditionCode>(ConditionCode[i]) ?? TutorialConditionCode.Unknown,
                            Value.ElementAtOrDefault(i)
                        )
                    );
            isNonCondition = condition.Exists(static it => it.code == TutorialConditionCode.None);
            startPage = PageOf(StartPage);
            reStartPage = PageOf(ReStartPage);
        }

        static TutorialStartPage PageOf(string name) =>
            name.Length == 0
                ? TutorialStartPage.Max
                : MemberNames.Named<TutorialStartPage>(name) ?? TutorialStartPage.Unknown;
    }
}

public partial class PLAY_DATA
{
    [Table(134)]
    public TUTORIAL_DATA_LIST dataTutorial = new();
}
