namespace Vimra.Game;

/// <summary>A guide through the lobby: when it is due, where it begins, and the script that it plays.</summary>
public sealed class TUTORIAL_DATA
{
    [Column("Id")]
    public int id;

    /// <summary>Guides are tried in this order, the lowest number first.</summary>
    [Column("Order")]
    public int order;

    // The names of the conditions, and the value for each.
    [Column("ConditionCode")]
    public string[] ConditionNames = [];

    [Column("Value")]
    public int[] ConditionValues = [];

    [Column("StartPage"), ZeroIsNone]
    public string StartPageName = "";

    /// <summary>The number of the section from which the guide goes on after a new login, from 1.</summary>
    [Column("RestartIndex")]
    public int reStartIndex;

    [Column("ReStartPage"), ZeroIsNone]
    public string ReStartPageName = "";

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

    [Column("Is_Skip")]
    public bool isSkip;

    /// <summary>The conditions, of which one is enough.</summary>
    [NoColumn]
    public List<TUTORIAL_CONDITION_DATA> condition = [];

    [NoColumn]
    public TUTORIAL_DATA_LIST.TutorialStartPage startPage;

    [NoColumn]
    public TUTORIAL_DATA_LIST.TutorialStartPage reStartPage;

    /// <summary>Whether the guide begins on its page, once, without any conditions.</summary>
    [NoColumn]
    public bool isNonCondition;
}

public sealed record TUTORIAL_CONDITION_DATA(TUTORIAL_DATA_LIST.TutorialConditionCode code, int value);

/// <summary>The guides of the lobby in the order in which they are tried, with their scripts.</summary>
public sealed partial class TUTORIAL_DATA_LIST : DataClassParent
{
    /// <summary>All guides by id, in the order in which they are tried.</summary>
    public OrderedDictionary<int, TUTORIAL_DATA> dic = [];

    // The ids of the guides by condition and by screen, in the order in which they are tried.
    public Dictionary<TutorialConditionCode, List<int>> m_DicCode = [];
    public Dictionary<TutorialStartPage, List<int>> m_DicStartPage = [];

    /// <summary>The scripts of the guides that have one, by the guide's id.</summary>
    public Dictionary<int, List<TutorialSectionData>> m_DicTutorial = [];

    protected override void Load()
    {
        dic = [];
        m_DicCode = [];
        m_DicStartPage = [];
        m_DicTutorial = [];
        var rows = TableReader.Read("TutorialData", (TUTORIAL_DATA row) => row.id).Values;
        foreach (var row in rows.OrderBy(static it => it.order))
        {
            // A condition of 0 switches the guide off.
            if (row.ConditionNames.Contains("0"))
                continue;
            ReadNames(row);
            dic.Add(row.id, row);
            foreach (var code in row.condition.Select(static it => it.code).Distinct())
                m_DicCode.GetOrAdd(code).Add(row.id);
            m_DicStartPage.GetOrAdd(row.startPage).Add(row.id);
            ReadScript(row);
        }
    }

    /// <summary>Reads the names of the conditions and pages of a guide.</summary>
    static void ReadNames(TUTORIAL_DATA row)
    {
        for (int i = 0; i < row.ConditionNames.Length; i++)
        {
            string name = row.ConditionNames[i];
            if (name.Length > 0)
                row.condition.Add(
                    new(Named(name, TutorialConditionCode.Unknown), row.ConditionValues.ElementAtOrDefault(i))
                );
        }
        row.isNonCondition = row.condition.Exists(static it => it.code == TutorialConditionCode.None);
        row.startPage = PageOf(row.StartPageName);
        row.reStartPage = PageOf(row.ReStartPageName);
    }

    static TutorialStartPage PageOf(string name) =>
        name.Length == 0 ? TutorialStartPage.Max : Named(name, TutorialStartPage.Unknown);

    /// <summary>Finds a member by its name. A number is no name.</summary>
    static T Named<T>(string name, T otherwise)
        where T : struct, Enum => Enum.IsDefined(typeof(T), name) && name != "Max" ? Enum.Parse<T>(name) : otherwise;

    void ReadScript(TUTORIAL_DATA row)
    {
        if (row.tutorialFile.Length == 0)
            return;
        if (GetTutorialSectionData(PLAY_DATA.GetStringReaderText(row.tutorialFile)) is { Count: > 0 } sections)
            m_DicTutorial.Add(row.id, sections);
    }
}

public partial class PLAY_DATA
{
    [Table(134)]
    public TUTORIAL_DATA_LIST dataTutorial = new();
}
