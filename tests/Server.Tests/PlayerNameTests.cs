/*
 * Checks which names and messages the server accepts from players, and what its reply holds when
 * it refuses one. Each test logs in and sends requests; the words to be refused come from the
 * game's own table.
 */
using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Names and messages that players give themselves.</summary>
public sealed class PlayerNameTests : ServerTest
{
    [Theory]
    [InlineData("A", Result.SE_InvalidName)]
    [InlineData("Ada Lace", Result.SE_InvalidName)]
    [InlineData("שלום", Result.SE_InvalidName)]
    [InlineData("bea", Result.SE_DuplicatedName)]
    [InlineData("카모메", Result.Success)]
    public void Invalid_names_and_those_of_others_are_refused(string name, Result expected)
    {
        // Another account takes the name first, and the second login changes to the player who
        // asks. As "bea" collides with "Bea", upper and lower case make no difference.
        LogIn("other");
        TakeName("Bea");
        LogIn();
        Assert.Equal(expected, Ask<S2C_Name>(new C2S_Name { Name = name }).Result);
    }

    [Fact]
    public void A_player_can_change_the_name_only_a_few_times()
    {
        LogIn();
        int most = Tables.dataSystem.GetInt("NickNameChangeCount", 0);
        // The first name is not counted as a change, so the loop includes the limit: with a limit
        // of 2, Ada0 to Ada2 pass and the fourth request is refused.
        for (int i = 0; i <= most; i++)
            Assert.Equal(Result.Success, Ask<S2C_Name>(new C2S_Name { Name = $"Ada{i}" }).Result);
        var last = Ask<S2C_Name>(new C2S_Name { Name = "Bea" });
        Assert.Equal(Result.SE_MaxBuyCount, last.Result);
        // The refusal brings back the name that the player still has.
        Assert.Equal($"Ada{most}", last.Name);
    }

    [Fact]
    public void A_rude_word_is_refused_and_comes_back_covered_with_asterisks()
    {
        LogIn();
        string word = Tables.dataFiltering.list[0];
        string covered = new('*', word.Length);
        // In a name the word is found even with a letter right behind it. A word of four letters
        // comes back as ****A.
        var name = Ask<S2C_Name>(new C2S_Name { Name = $"{word}A" });
        Assert.Equal(Result.SE_BadWordName, name.Result);
        Assert.Equal($"{covered}A", name.Name);
        var line = Ask<S2C_Message>(new C2S_Message { Message = $"Not a {word} at all" });
        Assert.Equal(Result.SE_BadWordMessage, line.Result);
        Assert.Equal($"Not a {covered} at all", line.Message);
    }

    [Fact]
    public void Rude_letters_inside_a_harmless_word_are_accepted()
    {
        LogIn();
        var line = new C2S_Message { Message = "Come closer to this cumbersome ship" };
        Assert.Equal(Result.Success, Ask<S2C_Message>(line).Result);
    }
}
