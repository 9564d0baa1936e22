/*
 * Checks that settings reach their file and come back from it, also when the file is damaged,
 * blocked or written by someone else meanwhile. Preferences is static, so opening the same path
 * again plays the part of a restart. Between a change and that reopening stands a Step, a Save or
 * the end of the game, which brings the change into the file.
 */
namespace Vimra.Engine.Tests;

/// <summary>The settings of the player, and the file that keeps them.</summary>
public sealed class PreferencesTests : FolderTest
{
    [Fact]
    public void Settings_survive_a_restart()
    {
        string file = Path.Combine(folder, "settings.json");
        Preferences.Open(file);
        Preferences.Set("volume", 0.3f);
        Preferences.Set("count", 7);
        // Quotes and letters beyond ASCII show that the text is escaped and encoded both ways.
        Preferences.Set("name", "Zoë \"한\"");
        Preferences.Set("gone", 1);
        Preferences.Delete("gone");
        Step();
        Preferences.Open(file);
        Assert.Equal(0.3f, Preferences.GetFloat("volume"));
        Assert.Equal(7, Preferences.GetInt("count"));
        Assert.Equal("Zoë \"한\"", Preferences.GetString("name"));
        Assert.False(Preferences.Has("gone"));
    }

    [Fact]
    public void All_settings_with_a_text_in_their_names_can_be_deleted_at_once()
    {
        Preferences.Set("ada_seen", 1);
        Preferences.Set("seen_bob", 1);
        Preferences.Set("volume", 1);
        Preferences.DeleteAll("seen");
        Assert.False(Preferences.Has("ada_seen"));
        Assert.False(Preferences.Has("seen_bob"));
        Assert.True(Preferences.Has("volume"));
    }

    [Fact]
    public void A_damaged_file_is_set_aside_and_new_settings_are_kept()
    {
        string file = Path.Combine(folder, "settings.json");
        // The text breaks off inside a string, so nothing of it can be read. The default is
        // returned, and the old content stays beside the file for rescue.
        File.WriteAllText(file, "{\"volume\": \"0.");
        Preferences.Open(file);
        Assert.Equal(5, Preferences.GetInt("count", 5));
        Assert.True(Preferences.WereLost);
        Assert.True(File.Exists(file + ".damaged"));
        Preferences.Set("count", 6);
        Step();
        Preferences.Open(file);
        Assert.Equal(6, Preferences.GetInt("count"));
    }

    [Fact]
    public void A_damaged_setting_leaves_the_others()
    {
        string file = Path.Combine(folder, "settings.json");
        // This is valid JSON with two unusable values. Only those fall back to their defaults, so
        // the settings do not count as lost.
        File.WriteAllText(file, """{"count":8,"name":null,"volume":{},"last":"x"}""");
        Preferences.Open(file);
        Assert.Equal(8, Preferences.GetInt("count"));
        Assert.Equal("Ann", Preferences.GetString("name", "Ann"));
        Assert.Equal("x", Preferences.GetString("last"));
        Assert.False(Preferences.WereLost);
    }

    [Fact]
    public void Settings_changed_as_the_game_ends_are_kept()
    {
        string file = Path.Combine(folder, "last.json");
        Preferences.Open(file);
        // Set while the game is already quitting and with no Step after it, so the file must be
        // written after the listeners have run.
        static void Note() => Preferences.Set("seen", 7);
        App.Quitting += Note;
        App.TellQuitting();
        App.Quitting -= Note;
        Assert.Contains("seen", File.ReadAllText(file));
    }

    [Fact]
    public void A_game_that_is_open_twice_keeps_the_settings_of_both()
    {
        string file = Path.Combine(folder, "twice.json");
        Preferences.Open(file);
        Preferences.Set("sound", 1);
        Preferences.Set("gone", 1);
        Step();
        // Stands for a second running game that saved in between. Only "words" and "gone" are
        // changed here afterwards, so those two win, while "sound" must become 2 although this
        // game still remembers 1.
        File.WriteAllText(file, """{"sound":"2","gone":"1","light":"3"}""");
        Preferences.Set("words", 4);
        Preferences.Delete("gone");
        Step();
        Preferences.Open(file);
        Assert.Equal(2, Preferences.GetInt("sound"));
        Assert.Equal(3, Preferences.GetInt("light"));
        Assert.Equal(4, Preferences.GetInt("words"));
        Assert.False(Preferences.Has("gone"));
    }

    [Fact]
    public void Settings_that_had_no_room_are_kept_once_there_is_some()
    {
        string file = Path.Combine(folder, "full.json");
        Preferences.Open(file);
        // A folder under the name used for the new file makes writing fail. No setting is changed
        // after that, so Save succeeds only if the failed attempt left the change pending.
        var inTheWay = Directory.CreateDirectory(file + ".new");
        Preferences.Set("count", 7);
        Step();
        Assert.False(File.Exists(file));
        inTheWay.Delete();
        Preferences.Save();
        Preferences.Open(file);
        Assert.Equal(7, Preferences.GetInt("count"));
    }
}
