using System.Globalization;

namespace Vimra.Game;

/// <summary>The actions that a step of a script can have.</summary>
public enum TutorialTriger
{
    /// <summary>An unknown word. The step does nothing.</summary>
    Unknown = -1,
    None,

    /// <summary>Shows a line, a row of <see cref="PLAY_DATA.dataSpeech"/>.</summary>
    ShowSpeech,
    HideSpeech,

    /// <summary>
    /// Waits until the player presses the button whose path is the text. The number chooses an effect around it; 0 for none.
    /// </summary>
    ShowClickUI,

    /// <summary>
    /// Frames a thing with words beside it, or lays a picture over it: a row of <see cref="PLAY_DATA.dataTutorialUI"/>.
    /// </summary>
    ShowResouseUI,

    /// <summary>Removes that frame or picture.</summary>
    HideResouseUI,

    /// <summary>Frames a thing: a row of <see cref="PLAY_DATA.dataTutorialUI"/>, or a path.</summary>
    ShowUI,

    /// <summary>Removes that frame.</summary>
    HIdeUI,

    /// <summary>Waits for a press anywhere.</summary>
    Touch,

    /// <summary>Waits for the seconds of the decimal number. The whole number 1 darkens the screen meanwhile.</summary>
    Delay,

    /// <summary>Lets the guide go on in the next scene, with its next section.</summary>
    SceneChange,

    /// <summary>Tells the player to press, once the line has been said.</summary>
    ShowNext,

    /// <summary>Fills the dark side's squad for a <see cref="PLAY_DATA.PLAYMODE"/> and an era, the decimal number.</summary>
    SettingDarkSquad,

    /// <summary>Fills the light side's squad in the same way.</summary>
    SettingLightSquad,

    /// <summary>Waits until the player presses one of the things below a path.</summary>
    ShowMultipleClickUI,
}

/// <summary>The side of a frame on which its words stand.</summary>
public enum TutorialDescDir
{
    None,
    Right,
    Left,
    Down,
    Up,
}

/// <summary>One step: an action, and at most one whole number, one decimal number and one text.</summary>
public sealed record TutorialProgressData(
    TutorialTriger m_Triger,
    int m_iValue = 0,
    float m_fValue = 0,
    string m_Value = ""
);

/// <summary>Steps that are shown together, up to the next touch.</summary>
public sealed record TutorialSectionData(string m_SectionName, List<TutorialProgressData> m_Progress);

// Scripts are written as [Section,Name <Progress>ShowSpeech,1011 <Progress>Touch]; blanks and lines are free.
public sealed partial class TUTORIAL_DATA_LIST
{
    /// <summary>Reads a script. Text outside of sections is left out.</summary>
    public static List<TutorialSectionData> GetTutorialSectionData(string readText)
    {
        string text = string.Concat(readText.Where(static it => !char.IsWhiteSpace(it)));
        var sections = new List<TutorialSectionData>();
        foreach (string piece in text.Split(SECTION_END, StringSplitOptions.RemoveEmptyEntries))
        {
            string? name = null;
            var steps = new List<TutorialProgressData>();
            foreach (string part in piece.Split(PROGRESS, StringSplitOptions.RemoveEmptyEntries))
                if (part.Contains(SECTION_START))
                    name = part.Split(SECTION_START, StringSplitOptions.RemoveEmptyEntries).FirstOrDefault() ?? name;
                else
                    steps.Add(ReadStep(part.Split(COMMA)));
            if (name is not null)
                sections.Add(new(name, steps));
        }
        return sections;
    }

    const string SECTION_START = "[Section,";
    const string PROGRESS = "<Progress>";
    const char SECTION_END = ']';
    const char COMMA = ',';

    // 2 is a whole number, 2.0 a decimal one. If there are two of a kind, the later one counts.
    static TutorialProgressData ReadStep(string[] parts)
    {
        var step = new TutorialProgressData(MemberNames.Named<TutorialTriger>(parts[0]) ?? TutorialTriger.Unknown);
        foreach (string part in parts.AsSpan(1))
            if (int.TryParse(part, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int whole))
                step = step with { m_iValue = whole };
            else if (float.TryParse(part, CultureInfo.InvariantCulture, out float number) && float.IsFinite(number))
                step = step with { m_fValue = number };
            else
                step = step with { m_Value = part };
        return step;
    }
}
